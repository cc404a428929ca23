namespace Lampshore.Game;

public sealed class AdvanceHeroGuide : UnbuiltLesson<AdvanceHeroGuide>;
