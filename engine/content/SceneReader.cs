using System.Numerics;
using System.Xml.Linq;

namespace Turf;

/// <summary>Builds the objects of a scene or template file, outside of any scene: first all objects and components, then their fields, then the wired events.</summary>
sealed class SceneReader
{
    readonly ContentReader _reader;
    readonly List<SceneObject> _roots = [];
    readonly List<(Component Component, XElement Element)> _written = [];
    readonly List<(SceneObject Object, XAttribute Attribute)> _changes = [];

    SceneReader(string file) => _reader = new(file);

    /// <summary>The root is a scene, or the one object of a template.</summary>
    public static List<SceneObject> Read(string file, XElement root)
    {
        var scene = new SceneReader(file);
        if (root.Name.LocalName == "scene") scene.ReadBody(null, root);
        else scene.ReadObject(null, root);
        scene.Write();
        return scene._roots;
    }

    void ReadBody(SceneObject? parent, XElement element)
    {
        foreach (var child in element.Elements())
            switch (child.Name.LocalName)
            {
                case "object" or "use":
                    ReadObject(parent, child);
                    break;
                case "change":
                    Change(parent, child);
                    break;
                default:
                    ReadComponent(parent, child);
                    break;
            }
    }

    void ReadObject(SceneObject? parent, XElement element)
    {
        var o = element.Name.LocalName == "use" ? CopyOfTemplate(element) : SceneObject.Detached("");
        if (o == null) return;
        if (parent != null)
        {
            o.PutUnder(parent);
            foreach (var below in o.SelfAndBelow())
                if (below.Layer == 0) below.Layer = parent.Layer;
        }
        else _roots.Add(o);
        ReadAttributes(o, element);
        ReadBody(o, element);
    }

    SceneObject? CopyOfTemplate(XElement element)
    {
        string address = element.Attribute("template")?.Value ?? "";
        if (Content.Get(typeof(Template), address) is Template template) return new ObjectCopier().Copy(template.Source);
        _reader.Fault(element, $"there is no template \"{address}\"");
        return null;
    }

    /// <summary>Writes to an object inside of a used template.</summary>
    void Change(SceneObject? parent, XElement element)
    {
        string name = element.Attribute("object")?.Value ?? "";
        if ((parent?.Child(name) ?? parent?.Find(name)) is not { } o)
        {
            _reader.Fault(element, $"there is no object \"{name}\" to change");
            return;
        }
        ReadAttributes(o, element);
        ReadBody(o, element);
    }

    void ReadAttributes(SceneObject o, XElement element)
    {
        foreach (var attribute in element.Attributes())
        {
            try
            {
                if (!ReadAttribute(o, attribute.Name.LocalName, attribute.Value)) _changes.Add((o, attribute));
            }
            catch (FormatException e)
            {
                _reader.Fault(attribute, $"{attribute.Name.LocalName}: {e.Message}");
            }
        }
    }

    /// <summary>False for what is not an object's own.</summary>
    static bool ReadAttribute(SceneObject o, string name, string text)
    {
        switch (name)
        {
            case "name":
                o.Name = text;
                break;
            case "tag":
                o.Tag = Layers.HasTag(text) ? text : throw new FormatException($"there is no tag \"{text}\"");
                break;
            case "layer":
                int layer = Layers.Exists(text) ? Layers.Number(text) : throw new FormatException($"there is no layer \"{text}\"");
                foreach (var below in o.SelfAndBelow()) below.Layer = layer;
                break;
            case "at":
                o.Place.LocalPosition = Read<Vector3>(text);
                break;
            case "angles":
                o.Place.LocalAngles = Read<Vector3>(text);
                break;
            case "scale":
                o.Place.LocalScale = text.Trim().Contains(' ') ? Read<Vector3>(text) : new(Read<float>(text));
                break;
            case "on":
                o.HidesOnceStarted = text == "afterStart";
                o.IsOn = o.HidesOnceStarted || Read<bool>(text);
                break;
            case "template" or "object":
                break;
            case "left" or "right" or "top" or "bottom" or "width" or "height":
                UiRect.Wire(o, name, text);
                break;
            default:
                return false;
        }
        return true;
    }

    static T Read<T>(string text) => (T)ContentReader.ReadSimple(typeof(T), text)!;

    void ReadComponent(SceneObject? o, XElement element)
    {
        string name = element.Name.LocalName;
        if (o == null || Classes.Find(name, typeof(Component)) is not { } type)
        {
            _reader.Fault(element, o == null ? $"<{name}> must stand in an object" : $"there is no component \"{name}\"");
            return;
        }
        bool isChange = element.Parent!.Name.LocalName is "use" or "change";
        var component = (isChange ? o.Get(type) : null) ?? o.Attach(type);
        _written.Add((component, element));
    }

    void Write()
    {
        foreach (var root in _roots) UiRect.Complete(root, isInUi: false);
        foreach (var (o, attribute) in _changes) ChangeField(o, attribute);
        foreach (var (component, element) in _written)
        {
            _reader.FindObject = path => Find(component.Object, path);
            _reader.Fill(component, element);
        }
        foreach (var (component, element) in _written)
        {
            foreach (var wire in element.Elements("on")) Wire(component, wire);
            _reader.ReportForgotten(component, element);
        }
    }

    /// <summary>"Text" is a field of a component of the used template, "Title.Text" one of an object inside of it.</summary>
    void ChangeField(SceneObject o, XAttribute attribute)
    {
        string name = attribute.Name.LocalName;
        int dot = name.LastIndexOf('.');
        var at = dot < 0 ? o : o.Child(name[..dot].Replace('.', '/')) ?? o.Find(name[..dot]);
        var owner = at?.Components.FirstOrDefault(component => Members.Of(component.GetType()).Find(name[(dot + 1)..]) != null);
        if (owner == null)
        {
            _reader.Fault(attribute, $"{o.Name} has no \"{name}\"");
            return;
        }
        _reader.FindObject = path => Find(o, path);
        _reader.Set(owner, name[(dot + 1)..], attribute);
    }

    void Wire(Component component, XElement element)
    {
        string name = element.Attribute("event")?.Value ?? "", call = element.Attribute("call")?.Value ?? "";
        if (Members.Of(component.GetType()).Events.FirstOrDefault(member => member.Name == name)?.Get(component) is not SceneEventBase raised)
        {
            _reader.Fault(element, $"{component.GetType().Name} has no event \"{name}\"");
            return;
        }
        int dot = call.LastIndexOf('.');
        if (!call.StartsWith('#') || dot < 0)
        {
            _reader.Fault(element, $"\"{call}\" should be #Object.Operation");
            return;
        }
        if (Find(component.Object, call[1..dot]) is not { } target)
        {
            _reader.Fault(element, $"there is no object \"{call[..dot]}\"");
            return;
        }
        try
        {
            _reader.FindObject = path => Find(component.Object, path);
            if (WiredCall.Find(target, call[(dot + 1)..], raised.ValueType, element.Attribute("with")?.Value, _reader.Read) is { } wired) raised.Wire(wired);
            else _reader.Fault(element, $"{target.Name} has no operation \"{call[(dot + 1)..]}\" that fits");
        }
        catch (FormatException e)
        {
            _reader.Fault(element, e.Message);
        }
    }

    /// <summary>"/A/B" from the file's root, "" for the object itself, else the nearest of that name: itself and below, then below its parent and so on.</summary>
    SceneObject? Find(SceneObject from, string path)
    {
        if (path == "") return from;
        if (path[0] == '/') return FromRoots(path[1..]);

        int slash = path.IndexOf('/');
        string first = slash < 0 ? path : path[..slash];
        SceneObject? checkedBefore = null;
        for (var at = from; at != null; at = at.Parent)
        {
            if (Below(at, first, checkedBefore) is { } near) return slash < 0 ? near : near.Child(path[(slash + 1)..]);
            checkedBefore = at;
        }
        foreach (var root in _roots)
            if (root != checkedBefore && Below(root, first, null) is { } far) return slash < 0 ? far : far.Child(path[(slash + 1)..]);
        return null;
    }

    SceneObject? FromRoots(string path)
    {
        foreach (var root in _roots)
        {
            if (root.Name == path) return root;
            if (path.StartsWith(root.Name + "/", StringComparison.Ordinal) && root.Child(path[(root.Name.Length + 1)..]) is { } found) return found;
        }
        return _roots.Count == 1 ? _roots[0].Child(path) : null;
    }

    static SceneObject? Below(SceneObject at, string name, SceneObject? without)
    {
        if (at.Name == name) return at;
        foreach (var child in at.Children)
            if (child != without && Below(child, name, null) is { } found) return found;
        return null;
    }
}
