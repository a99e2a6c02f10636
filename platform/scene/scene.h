// The loaded scenes.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/node.h"

// A named forest of nodes. There is always a current scene; new nodes without a parent go there.
class Scene {
public:
    static Scene& Current();
    // Replaces all scenes with one that bears the name of `source` and holds copies of its children.
    static void Load(const Node& source);
    // Destroys all nodes of all scenes.
    static void UnloadAll();
    static bool IsAnyLoaded() { return static_cast<bool>(s_current.m_root); }

    // The first node of a name in all loaded scenes.
    static Ref<Node> Find(std::string_view name);
    // All components of a kind in all loaded scenes, in tree order.
    template <class T>
    static std::vector<Ref<T>> GetAll() {
        return Current().m_root->GetAllBelow<T>();
    }
    // The first of them.
    template <class T>
    static Ref<T> Get() {
        return Current().m_root->GetBelow<T>();
    }

    const std::string& Name() const { return m_root->Name(); }
    std::span<Node* const> TopNodes() const { return m_root->Children(); }

private:
    friend class Node;

    void Adopt(Node& root);

    static Scene s_current;
    Ref<Node> m_root;
};
