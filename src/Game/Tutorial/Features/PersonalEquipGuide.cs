namespace Lampshore.Game;

public sealed class PersonalEquipGuide : UnbuiltLesson<PersonalEquipGuide>;
