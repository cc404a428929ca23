namespace Lampshore.Game;

public sealed class TrainHeroGuide : UnbuiltLesson<TrainHeroGuide>;
