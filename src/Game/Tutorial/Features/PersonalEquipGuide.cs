namespace Lampshore.Game;

public sealed class PersonalEquipGuide : Lesson<PersonalEquipGuide>;
