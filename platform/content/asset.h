// Assets: what is loaded once and shared.
//
// A new kind says `ASSET(Class, Base, "kind")` in its public section and `REGISTER_ASSET(Class)` in its source
// file, and overrides Read. The step of the packer that stores it lies in content/packer.
#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "platform/scene/ref.h"

struct Links;

template <class T>
class AssetRef;

// The base of all kinds of asset. Make one with MakeAsset or load it; never put one on the stack.
class Asset : public Object {
public:
    // The asset that some stored bytes hold. Damage and unknown kinds give none and one log entry.
    static AssetRef<Asset> Decode(std::string_view kind, std::string name, std::string bytes, const Links& links);
    // A living asset of a name, or none.
    static AssetRef<Asset> FindLoaded(std::string_view name);
    static void ReleaseAll();
    static bool RegisterKind(std::string_view kind, Asset* (*make)());

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    virtual std::string_view Kind() const = 0;
    // How many handles hold it.
    int Holders() const { return m_holders; }
    // Makes it gone for all who hold it. Its memory is freed at the end of the frame.
    void Release();

    bool Is(TypeTag kind) const override { return kind == TagOf<Asset>(); }

protected:
    Asset();
    ~Asset() override;

    // Fills a fresh asset from its stored form, or raises a ContentError. `links` finds the assets that it names.
    virtual void Read(std::string bytes, const Links& links);
    // It has just become gone.
    virtual void OnRelease() {}

    template <class T>
    static Asset* Make() {
        if constexpr (std::is_default_constructible_v<T>) {
            return new T;
        } else {
            return nullptr;
        }
    }

private:
    template <class T>
    friend class AssetRef;

    static void Hold(ObjectId id);
    static void LetGo(ObjectId id);

    std::string m_name;
    int m_holders = 0;
};

#define ASSET(Class, Base, kind_name)                                             \
    static constexpr std::string_view KIND = kind_name;                           \
    std::string_view Kind() const override;                                       \
    bool Is(TypeTag kind) const override {                                        \
        return kind == TagOf<Class>() || kind == TagOf<Base>() || Base::Is(kind); \
    }                                                                             \
    static const bool IS_REGISTERED

// Stands once in the source file of an asset kind.
#define REGISTER_ASSET(Class)              \
    std::string_view Class::Kind() const { \
        return KIND;                       \
    }                                      \
    const bool Class::IS_REGISTERED = RegisterKind(KIND, &Make<Class>)

// A counted handle to an asset, used like a Ref. The asset lives while anybody holds it, unless it is released or
// dropped with its bundle; then the handle reads as none.
template <class T>
class AssetRef {
public:
    AssetRef() = default;
    AssetRef(std::nullptr_t) {}
    AssetRef(T* asset) : AssetRef(asset ? asset->Id() : ObjectId()) {}
    // For the layer itself, which knows that the id is a T's.
    explicit AssetRef(ObjectId id) : m_id(id) { Asset::Hold(id); }
    AssetRef(const AssetRef& other) : AssetRef(other.m_id) {}
    AssetRef(AssetRef&& other) noexcept : m_id(std::exchange(other.m_id, {})) {}
    template <class Derived>
        requires std::convertible_to<Derived*, T*>
    AssetRef(const AssetRef<Derived>& other) : AssetRef(other.Id()) {}
    AssetRef& operator=(AssetRef other) noexcept {
        std::swap(m_id, other.m_id);
        return *this;
    }
    ~AssetRef() { Asset::LetGo(m_id); }

    ObjectId Id() const { return m_id; }
    T* Get() const { return static_cast<T*>(Object::WithId(m_id)); }
    // The same asset as a derived kind, or none.
    template <class Derived>
    AssetRef<Derived> As() const {
        return dynamic_cast<Derived*>(Get());
    }

    operator T*() const { return Get(); }
    explicit operator bool() const { return Object::WithId(m_id) != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const { return *Ref<T>::FromId(m_id); }

    template <class Other>
    bool operator==(const AssetRef<Other>& other) const {
        return m_id == other.Id();
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    ObjectId m_id;
};

// Makes an asset in code.
template <class T, class... Arguments>
AssetRef<T> MakeAsset(Arguments&&... arguments) {
    return new T(std::forward<Arguments>(arguments)...);
}
