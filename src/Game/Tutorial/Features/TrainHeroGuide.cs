namespace Lampshore.Game;

public sealed class TrainHeroGuide : Lesson<TrainHeroGuide>;
