namespace Lampshore.Game;

public sealed class AdvanceHeroGuide : Lesson<AdvanceHeroGuide>;
