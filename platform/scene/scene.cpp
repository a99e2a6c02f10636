/*
 * Keeps one current scene as a handle to its root node, making a nameless root when there is none.
 */
#include "platform/scene/scene.h"

Scene Scene::s_current;

Scene& Scene::Current() {
    if (!s_current.m_root) s_current.Adopt(*new Node(""));
    return s_current;
}

void Scene::Load(const Node& source) {
    // Copied before the unloading, because `source` may itself stand in the tree that goes.
    Node& root = source.Clone();
    UnloadAll();
    s_current.Adopt(root);
}

void Scene::UnloadAll() {
    s_current.m_root->Destroy();
}

Ref<Node> Scene::Find(std::string_view name) {
    for (const Node* top : Current().TopNodes()) {
        if (const Ref<Node> found = top->FindBelow(name)) return found;
    }
    return nullptr;
}

void Scene::Adopt(Node& root) {
    m_root = root;
    root.m_is_scene = true;
    root.ComeIntoBeing();
}
