// The tree on which everything stands.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/math/matrix.h"
#include "platform/scene/component.h"
#include "platform/scene/ref.h"

// Which nodes a search for components looks at.
enum class Among { All, Active };

// A named place in the tree, with children and components. Everything works on inactive nodes too, and searches find
// them. A gone node takes no changes, so `node->Find("typo")->SetActive(true)` does nothing; a debug build logs it.
class Node final : public Object {
public:
    // Makes an active node as the last child of a parent, on its layer, or at the top of the current scene.
    static Ref<Node> Create(std::string name, Node* parent = nullptr);
    // The gone node that a handle to none leads to.
    static Node& None();

    // Makes a deep copy with the same local placement. With `active` off nothing in it wakes.
    Ref<Node> Copy(Node* parent = nullptr, bool active = true) const;
    // Runs the disable handlers; then this node and all below it are gone.
    void Destroy();
    void DestroyChildren();

    const std::string& Name() const { return m_name; }
    void SetName(std::string_view name);
    // The names from the top down, each after a slash.
    std::string Path() const;

    // Whether its own flag and those of all nodes above it are on.
    bool IsActive() const { return m_active; }
    bool IsActiveSelf() const { return m_active_self; }
    // Sets the own flag. The handlers of the whole subtree run inside this call.
    void SetActive(bool active);

    int Layer() const { return m_layer; }
    void SetLayer(int layer);
    void SetLayerOfSubtree(int layer);

    // None at the top of a scene.
    Ref<Node> Parent() const { return m_parent && !m_parent->m_is_scene ? m_parent : nullptr; }
    // A view that any change among the children spoils.
    std::span<Node* const> Children() const { return m_children; }
    int ChildCount() const { return static_cast<int>(m_children.size()); }
    Ref<Node> Child(int index) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    // Whether this node is `other` or stands somewhere below it.
    bool IsWithin(const Node* other) const;
    // Becomes the last child of a parent, or of the scene for none, and stays where it is in the world.
    void SetParent(Node* parent);
    // The same, but keeps its local placement.
    void SetParentKeepingLocal(Node* parent);
    // Tells the components of the subtree that their parent has changed, as a new parent does by itself.
    void NotifyParentChanged();

    Vec3 LocalPosition() const { return m_position; }
    Rotation LocalRotation() const { return m_rotation; }
    Vec3 LocalScale() const { return m_scale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Rotation rotation);
    void SetLocalScale(Vec3 scale);
    Vec3 WorldPosition() const { return ToWorld().origin; }
    Rotation WorldRotation() const;
    // The scale along its own axes, as near as turned parents allow.
    Vec3 WorldScale() const;
    void SetWorldPosition(Vec3 position);
    void SetWorldRotation(Rotation rotation);
    // From its own space into the world, and back.
    const Matrix& ToWorld() const { return m_moved ? Place() : m_to_world; }
    Matrix ToLocal() const { return ToWorld().Inverse(); }
    // Into the space of a node above it. It goes by local placements, so it holds while that one is scaled to nothing.
    Matrix ToAbove(const Node& above) const;

    // The first direct child of a name. The empty name finds the node itself.
    Ref<Node> FindChild(std::string_view name) const;
    // The node at the end of a path of names between slashes.
    Ref<Node> Find(std::string_view path) const;
    // The first node of a name in the subtree, depth first, this node included.
    Ref<Node> FindBelow(std::string_view name) const;

    // Adds a component. On an active node it wakes inside this call.
    template <class T>
    Ref<T> Add() {
        static_assert(std::is_same_v<typename T::RecordSelf, T>,
                      "A component class opens with COMPONENT(Class, Base).");
        return Cast<T>(Attach(std::make_unique<T>()));
    }
    // Adds a component by its class name. An unknown name gives none and a log entry.
    Ref<Component> Add(std::string_view class_name);
    // A view that adding or destroying a component spoils.
    std::span<Component* const> Components() const { return m_components; }
    // The first component of a kind, or of one derived from it, on this node.
    template <class T>
    Ref<T> Get() const {
        return Cast<T>(Get(TagOf<T>()));
    }
    template <class T>
    Ref<T> GetOrAdd() {
        const Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    // The nearest one on this node or above it.
    template <class T>
    Ref<T> GetAbove() const {
        return Cast<T>(GetAbove(TagOf<T>()));
    }
    // The first one on this node or below it.
    template <class T>
    Ref<T> GetBelow(Among among = Among::All) const {
        return Cast<T>(GetBelow(TagOf<T>(), among));
    }
    // All on this node, in the order of adding.
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> found;
        Gather(found);
        return found;
    }
    // All on this node and below it, in tree order.
    template <class T>
    std::vector<Ref<T>> GetAllBelow(Among among = Among::All) const {
        std::vector<Ref<T>> found;
        GatherBelow(found, among);
        return found;
    }
    // The same searches for a kind that is known at run time only.
    Component* Get(TypeTag kind) const;
    Component* GetAbove(TypeTag kind) const;
    Component* GetBelow(TypeTag kind, Among among) const;

    bool Is(TypeTag kind) const override { return kind == TagOf<Node>(); }
    bool TakesRoutines() const override { return m_active; }

private:
    friend class Component;
    friend class Scene;
    friend class Template;
    class Walk;

    explicit Node(std::string name) : m_name(std::move(name)) {}

    template <class T>
    static Ref<T> Cast(const Component* component) {
        return Ref<T>::FromId(component ? component->Id() : ObjectId());
    }
    template <class T>
    void Gather(std::vector<Ref<T>>& found) const {
        for (const Component* component : m_components) {
            if (component->Is(TagOf<T>())) found.push_back(Cast<T>(component));
        }
    }
    template <class T>
    void GatherBelow(std::vector<Ref<T>>& found, Among among) const {
        if (among == Among::Active && !m_active) return;
        Gather(found);
        for (const Node* child : m_children) child->GatherBelow(found, among);
    }

    bool TakesChanges() const;
    bool CanMoveUnder(const Node& parent) const;
    void Link(Node& parent);
    void Unlink();
    void MoveUnder(Node& parent, bool keep_world);
    void Hold(Component& component);
    Component* Attach(std::unique_ptr<Component> component);
    Node& Clone() const;
    void ComeIntoBeing();
    Node& CopyShape(CopyMap& copies) const;
    void CopyValues(const Node& source, const CopyMap& copies);
    void Bury();
    bool ShouldBeActive() const;
    void RefreshActive();
    void MarkMoved();
    const Matrix& Place() const;
    Rotation RotationFromWorld(Rotation rotation) const;
    void KeepWorldUnder(const Node& parent);
    void TellParentChanged();

    std::string m_name;
    Node* m_parent = nullptr;
    // Both are owned: destroying hands them to the end of the frame.
    std::vector<Node*> m_children;
    std::vector<Component*> m_components;
    Vec3 m_position;
    Rotation m_rotation;
    Vec3 m_scale = Vec3::All(1);
    mutable Matrix m_to_world;
    // The matrix is stale, and so are all below it.
    mutable bool m_moved = true;
    bool m_active_self = true;
    bool m_active = false;
    bool m_dying = false;
    // The unseen node that holds the top nodes of a scene.
    bool m_is_scene = false;
    int m_layer = 0;
};
