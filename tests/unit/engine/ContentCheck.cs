/*
 * Puts each file of the content folder through the reader that fits its extension and, for XML,
 * its root element, then fails once with a list of what was found. Faults come in two ways:
 * Content raises FaultFound while it reads, and Read and ReadXml add those that show only as a
 * null result or a parse error.
 */
using System.Xml;

namespace Touchline.Tests;

/// <summary>Reads every authored file of the game as the game does, and names what doesn't fit with file and line.</summary>
public class ContentCheck
{
    readonly List<string> _faults = [];

    [Fact]
    public void Every_file_of_the_content_folder_reads_without_a_fault()
    {
        _ = new TestScene();
        Content.Root = Content.Root; // forgets what other tests have read
        Content.FaultFound += Note;
        try
        {
            foreach (string address in Content.All.ToArray())
                foreach (var file in Content.FilesOf(address)) Read(file);
        }
        finally
        {
            // FaultFound is static, so a handler left behind would go on filling this list during
            // later tests.
            Content.FaultFound -= Note;
        }
        // The count includes repeats, while the list shows each text once.
        Assert.True(_faults.Count == 0, $"{_faults.Count} faults:\n{string.Join('\n', _faults.Distinct())}");

        void Note(ContentFault fault) => _faults.Add(fault.ToString());
    }

    void Read(ContentFile file)
    {
        switch (Path.GetExtension(file.Name))
        {
            case ".xml":
                ReadXml(file);
                break;
            case ".animator":
                Content.Resource<AnimatorController>(file.Address);
                break;
            case ".json" when Json.Parse(file.Text) == null:
                _faults.Add($"{file.Name}(1): no JSON object");
                break;
            case ".png" or ".jpg" when Content.Resource<Texture>(file.Address) == null:
                _faults.Add($"{file.Name}(1): no picture");
                break;
        }
    }

    void ReadXml(ContentFile file)
    {
        string root;
        // Parsed first for the root's name, which picks the reader below; without a root there is
        // nothing to pick, hence the return.
        try { root = ContentReader.Parse(file.Text).Name.LocalName; }
        catch (XmlException e)
        {
            _faults.Add($"{file.Name}({e.LineNumber}): {e.Message}");
            return;
        }

        if (root == "scene") SceneReader.Read(file.Name, ContentReader.Parse(file.Text));
        else if (root is "object" or "use") Content.Resource<Template>(file.Address);
        else if (file.Address.StartsWith("Singletons/") || file.Address.StartsWith("Database/") || Classes.Find(root, typeof(object)) != null)
            if (Content.Get(typeof(object), file.Address) == null) _faults.Add($"{file.Name}(1): there is no class {root}");
    }
}
