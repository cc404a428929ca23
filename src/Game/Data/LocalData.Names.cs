namespace Lampshore.Game;

public sealed partial class LocalData
{
    const int NameTries = 100;

    /// <summary>The words that no name may contain.</summary>
    public readonly DesignTable<string> wrongnamelist = new();

    void ReadBannedWords(DesignReader db) => wrongnamelist.Fill(db.Read("WrongName", row => row.Text("Name")));

    public bool IsNameOK(string str) => !wrongnamelist.Any(str.Contains);

    /// <summary>Adds the first and the second halves that names are made of to the caller's lists. They are read on demand.</summary>
    public void LoadName(List<string> name01list, List<string> name02list)
    {
        using var db = OpenDatabase();
        db.ForEachRow("Name", row =>
        {
            Offer(row.Text("Name01"), name01list);
            Offer(row.Text("Name02"), name02list);
        });

        void Offer(string half, List<string> halves)
        {
            if (half != "0" && IsNameOK(half)) halves.Add(half);
        }
    }

    /// <summary>A name that is allowed and that no computer player has. When the halves yield none, it ends in digits.</summary>
    public string RandomName()
    {
        List<string> firsts = [], seconds = [];
        LoadName(firsts, seconds);
        for (int tries = 0; tries < NameTries; tries++)
        {
            string name = firsts.PickOrNone() + seconds.PickOrNone();
            if (name != "" && IsNameOK(name) && ailist.All(ai => ai.name != name)) return name;
        }
        return $"{firsts.PickOrNone()}{Rng.Range(1000, 10000)}";
    }
}
