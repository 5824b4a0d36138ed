/*
 * Gives typed access to a copy of the input asset input/engine. The constructor finds both maps by
 * name and then each action by its property's name, so an asset that lacks one fails there and not
 * during play. Listeners implement an interface with one operation per action and are hooked up
 * through AddCallbacks or SetCallbacks; Connect then pairs operations with the map's actions by
 * position. Enable and Disable act on the whole asset, those of MatchEngine and UI on their own
 * map.
 */
using System.Collections;
using Turf;

namespace Touchline;

/// <summary>The game's input actions, each with a name in code. Every instance has its own copy of the asset.</summary>
public sealed class Engine : IDisposable, IEnumerable<InputAction>
{
    /// <summary>
    /// Places of the schemes in the asset's list, -1 until SchemeAt has looked one up.
    /// </summary>
    int _keyboardMouse = -1, _gamepad = -1, _touch = -1, _joystick = -1, _xr = -1, _xBoxController = -1;

    public Engine()
    {
        asset = Content.Resource<InputAsset>("input/engine")?.Copy() ?? throw new FileNotFoundException("There is no content input/engine");
        MatchEngine = new(MapOf("MatchEngine"));
        UI = new(MapOf("UI"));
    }

    public InputAsset asset { get; }

    /// <summary>The controls of a match.</summary>
    public MatchEngineActions MatchEngine { get; }

    /// <summary>The controls of the menus.</summary>
    public UIActions UI { get; }

    public string? bindingMask { get => asset.BindingMask; set => asset.BindingMask = value; }
    public IReadOnlyCollection<string>? devices { get => asset.Devices; set => asset.Devices = value; }
    public IReadOnlyList<ControlScheme> controlSchemes => asset.Schemes;
    /// <summary>
    /// In the order of the maps and then of each map's bindings, which is also how FindBinding
    /// counts.
    /// </summary>
    public IEnumerable<InputBinding> bindings => asset.Maps.SelectMany(map => map.Bindings);

    public ControlScheme KeyboardMouseScheme => SchemeAt(ref _keyboardMouse, "Keyboard&Mouse");
    public ControlScheme GamepadScheme => SchemeAt(ref _gamepad, "Gamepad");
    public ControlScheme TouchScheme => SchemeAt(ref _touch, "Touch");
    public ControlScheme JoystickScheme => SchemeAt(ref _joystick, "Joystick");
    public ControlScheme XRScheme => SchemeAt(ref _xr, "XR");
    public ControlScheme XBoxControllerScheme => SchemeAt(ref _xBoxController, "XBoxController");

    public void Dispose() => asset.Disable();
    public void Enable() => asset.Enable();
    public void Disable() => asset.Disable();
    /// <summary>
    /// An action of another Engine belongs to that one's copy of the asset, so it is not contained
    /// here, even under the same name.
    /// </summary>
    public bool Contains(InputAction action) => action.Map.Asset == asset;

    /// <summary>By name, by "Map/Action" or by id.</summary>
    public InputAction? FindAction(string actionNameOrId, bool throwIfNotFound = false) =>
        asset.Action(actionNameOrId) ?? (throwIfNotFound ? throw new ArgumentException($"There is no input action {actionNameOrId}") : null);

    /// <summary>The place of the first binding that fits, or -1, and its action.</summary>
    public int FindBinding(Predicate<InputBinding> mask, out InputAction? action)
    {
        action = null;
        // Counts on across the maps: if the first has 3 bindings, the second binding of the next
        // map has place 4.
        int index = 0;
        foreach (var map in asset.Maps)
            foreach (var binding in map.Bindings)
            {
                if (mask(binding))
                {
                    // Looked up in the binding's own map, as another map may have an action of the
                    // same name.
                    action = map.Action(binding.Action);
                    return index;
                }
                index++;
            }
        return -1;
    }

    public IEnumerator<InputAction> GetEnumerator() => asset.Maps.SelectMany(map => map.Actions).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    InputMap MapOf(string name) => asset.Map(name) ?? throw new InvalidDataException($"input/engine has no map {name}");

    /// <summary>
    /// Searches by name at the first call and stores the place in the caller's field; later calls
    /// skip the loop because index is no longer negative. The name has to be one of the asset's
    /// schemes, and their order must not change afterwards.
    /// </summary>
    ControlScheme SchemeAt(ref int index, string name)
    {
        for (int i = 0; index < 0 && i < asset.Schemes.Count; i++)
            if (asset.Schemes[i].Name == name) index = i;
        return asset.Schemes[index];
    }

    /// <summary>The actions of one map, and objects that hear all of them.</summary>
    public abstract class ActionsOf<T>(InputMap map) where T : class
    {
        readonly List<T> _callbacks = [];

        public bool enabled => map.IsEnabled;
        public InputMap Get() => map;
        public void Enable() => map.Enable();
        public void Disable() => map.Disable();

        /// <summary>The instance's operations, in the order of the map's actions.</summary>
        protected abstract Action<ActionEvent>[] OperationsOf(T instance);

        /// <summary>
        /// Null is let through so that SetCallbacks(null) just leaves nobody listening. A second
        /// call with the same instance does nothing.
        /// </summary>
        public void AddCallbacks(T? instance)
        {
            if (instance == null || _callbacks.Contains(instance)) return;
            _callbacks.Add(instance);
            Connect(instance, true);
        }

        public void RemoveCallbacks(T instance)
        {
            if (_callbacks.Remove(instance)) Connect(instance, false);
        }

        /// <summary>From now on only this one hears them.</summary>
        public void SetCallbacks(T? instance)
        {
            // The old ones are disconnected and the list emptied before the new one is added; were
            // it still listed, AddCallbacks would turn it away and leave it disconnected.
            foreach (var known in _callbacks) Connect(known, false);
            _callbacks.Clear();
            AddCallbacks(instance);
        }

        void Connect(T instance, bool connect)
        {
            // The delegates are made anew on each call, yet -= finds the earlier ones, because
            // delegates are equal when target and method are.
            var operations = OperationsOf(instance);
            for (int i = 0; i < operations.Length; i++)
            {
                // The pairing is by place alone: operation 2 hears the map's action 2, whatever
                // their names. A change of order in the asset needs the same change in
                // OperationsOf.
                var (action, operation) = (map.Actions[i], operations[i]);
                // Taken off before it is put on, so an operation is not hooked twice. One
                // operation hears all three phases and has to tell them apart by its event.
                action.Started -= operation;
                action.Performed -= operation;
                action.Canceled -= operation;
                if (!connect) continue;
                action.Started += operation;
                action.Performed += operation;
                action.Canceled += operation;
            }
        }

        /// <summary>
        /// Static because the property initialisers of the derived classes call it, and those
        /// cannot use instance members.
        /// </summary>
        protected static InputAction Named(InputMap map, string name) => map.Action(name) ?? throw new InvalidDataException($"Input map {map.Name} has no action {name}");
    }

    /// <summary>
    /// nameof ties each property to the asset: renaming one here means renaming the action there,
    /// or the constructor throws.
    /// </summary>
    public sealed class MatchEngineActions(InputMap map) : ActionsOf<IMatchEngineActions>(map)
    {
        public InputAction Move { get; } = Named(map, nameof(Move));
        public InputAction ChangePlayer { get; } = Named(map, nameof(ChangePlayer));
        public InputAction Pass { get; } = Named(map, nameof(Pass));
        public InputAction Tackle { get; } = Named(map, nameof(Tackle));
        public InputAction Shoot { get; } = Named(map, nameof(Shoot));
        public InputAction Cross { get; } = Named(map, nameof(Cross));
        public InputAction Pause { get; } = Named(map, nameof(Pause));
        public InputAction ChangeTacticHigh { get; } = Named(map, nameof(ChangeTacticHigh));
        public InputAction ChangeTacticLow { get; } = Named(map, nameof(ChangeTacticLow));
        public InputAction ThroughtPass { get; } = Named(map, nameof(ThroughtPass));

        public static implicit operator InputMap(MatchEngineActions actions) => actions.Get();

        /// <summary>
        /// Connect gives OnMove the map's action 0 and OnThroughtPass action 9, so a new entry
        /// belongs where its action stands in the asset.
        /// </summary>
        protected override Action<ActionEvent>[] OperationsOf(IMatchEngineActions hears) =>
        [
            hears.OnMove, hears.OnChangePlayer, hears.OnPass, hears.OnTackle, hears.OnShoot, hears.OnCross, hears.OnPause,
            hears.OnChangeTacticHigh, hears.OnChangeTacticLow, hears.OnThroughtPass
        ];
    }

    public sealed class UIActions(InputMap map) : ActionsOf<IUIActions>(map)
    {
        public InputAction Navigate { get; } = Named(map, nameof(Navigate));
        public InputAction Submit { get; } = Named(map, nameof(Submit));
        public InputAction Cancel { get; } = Named(map, nameof(Cancel));
        public InputAction Point { get; } = Named(map, nameof(Point));
        public InputAction Click { get; } = Named(map, nameof(Click));
        public InputAction ScrollWheel { get; } = Named(map, nameof(ScrollWheel));
        public InputAction MiddleClick { get; } = Named(map, nameof(MiddleClick));
        public InputAction RightClick { get; } = Named(map, nameof(RightClick));
        public InputAction TrackedDevicePosition { get; } = Named(map, nameof(TrackedDevicePosition));
        public InputAction TrackedDeviceOrientation { get; } = Named(map, nameof(TrackedDeviceOrientation));
        public InputAction Scroll { get; } = Named(map, nameof(Scroll));
        public InputAction Left { get; } = Named(map, nameof(Left));
        public InputAction Right { get; } = Named(map, nameof(Right));
        public InputAction Approve { get; } = Named(map, nameof(Approve));
        public InputAction ShowHideUI { get; } = Named(map, nameof(ShowHideUI));
        public InputAction SuperSlow { get; } = Named(map, nameof(SuperSlow));
        public InputAction ForceShoot { get; } = Named(map, nameof(ForceShoot));

        public static implicit operator InputMap(UIActions actions) => actions.Get();

        /// <summary>
        /// ScrollWheel is entry 5 and Scroll entry 10; swapped, each would hear the other's action
        /// without any error, as the types are the same.
        /// </summary>
        protected override Action<ActionEvent>[] OperationsOf(IUIActions hears) =>
        [
            hears.OnNavigate, hears.OnSubmit, hears.OnCancel, hears.OnPoint, hears.OnClick, hears.OnScrollWheel, hears.OnMiddleClick, hears.OnRightClick,
            hears.OnTrackedDevicePosition, hears.OnTrackedDeviceOrientation, hears.OnScroll, hears.OnLeft, hears.OnRight, hears.OnApprove,
            hears.OnShowHideUI, hears.OnSuperSlow, hears.OnForceShoot
        ];
    }

    /// <summary>
    /// A new action needs an operation here, a property and an entry in MatchEngineActions, and a
    /// place in the asset. The order of these methods has no effect.
    /// </summary>
    public interface IMatchEngineActions
    {
        void OnMove(ActionEvent context);
        void OnChangePlayer(ActionEvent context);
        void OnPass(ActionEvent context);
        void OnTackle(ActionEvent context);
        void OnShoot(ActionEvent context);
        void OnCross(ActionEvent context);
        void OnPause(ActionEvent context);
        void OnChangeTacticHigh(ActionEvent context);
        void OnChangeTacticLow(ActionEvent context);
        void OnThroughtPass(ActionEvent context);
    }

    /// <summary>
    /// An implementer is called for the start, the performing and the cancelling of an action, so
    /// an empty body is the way to ignore one.
    /// </summary>
    public interface IUIActions
    {
        void OnNavigate(ActionEvent context);
        void OnSubmit(ActionEvent context);
        void OnCancel(ActionEvent context);
        void OnPoint(ActionEvent context);
        void OnClick(ActionEvent context);
        void OnScrollWheel(ActionEvent context);
        void OnMiddleClick(ActionEvent context);
        void OnRightClick(ActionEvent context);
        void OnTrackedDevicePosition(ActionEvent context);
        void OnTrackedDeviceOrientation(ActionEvent context);
        void OnScroll(ActionEvent context);
        void OnLeft(ActionEvent context);
        void OnRight(ActionEvent context);
        void OnApprove(ActionEvent context);
        void OnShowHideUI(ActionEvent context);
        void OnSuperSlow(ActionEvent context);
        void OnForceShoot(ActionEvent context);
    }
}
