/*
 * Gives figure tests a content folder of their own with a small rig and a unit that wears it. The
 * constructor redirects the shared Resources.Folder and writes both files, so a derived class can
 * create the doll in its own constructor; Dispose puts the former folder back. Tests add or
 * replace files through Write before they load a figure.
 */
using Lampshore.Engine.Figures;

namespace Lampshore.Tests.Figures;

/// <summary>An engine whose figures are those that the test writes, beside "test/doll": a red block with a blue hand.</summary>
public abstract class FigureContentTest : EngineTest
{
    readonly ContentFolder gameContent = Resources.Folder;

    protected FigureContentTest()
    {
        Resources.Folder = new(Path.Join(Host.UserFolder, "content"));
        // Other tests count on these numbers: the attack moves the body by 100 units a second, and
        // its events come at .3, .5 and .8 s.
        Write("rigs/doll.txt", """
            bone root - 0,0
            bone body root 0,-100
            bone hand body 100,0
            bone tail body 0,0 len 40 spring 100,5,40
            bone tip tail 0,40
            group ground
              ground root
            group body
              body body
              hand hand
              spark hand hidden
            anim idle 1 loop
            anim attack .8
              on .3 hit hand
              on .5 hit
              on .8 done
              body.x 0:0/ .8:80
            anim attack/quick .4
              on .2 hit
            anim run .5 loop
              on 0 left
              on .25 right
              body.x 0:200
            anim wave 1
              hand.y 0:-50
              spark.a 0:1
            """);
        // The body's box reaches from -50 to 130 and so lies beneath the hand, which lets a test
        // see whether a faded figure shows through itself.
        Write("units/doll.txt", """
            test doll
              rig doll
              colors cloth ff0000
              form colors cloth 00ff00
              piece ground
                flat 808080 box -50,-20 100,40
              piece body
                flat cloth box -50,-50 180,100
              piece hand
                flat 0000ff box -20,-20 40,40
              piece spark
                flat ffffff box -10,-10 20,20
            """);
    }

    protected static Figure Doll() => Figure.Create("test/doll");

    protected static void Write(string path, string text)
    {
        // Reads the folder anew at each call, so it must run after the redirection above.
        string file = Path.Join(Resources.Folder.Root, FigureLibrary.Root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public override void Dispose()
    {
        Resources.Folder = gameContent;
        base.Dispose();
    }
}
