// Fields that hold a record of one of several classes.
#pragma once

#include <memory>
#include <string_view>

#include "base/record.h"
#include "base/registry.h"

// Owns one record of a class derived from Base, or none, and copies it deeply. A stored graph can ask only for the
// classes that REGISTER_RECORD has named for Base. Base needs a virtual destructor.
template <class Base>
class Poly {
public:
    Poly() = default;
    template <std::derived_from<Base> Derived>
    Poly(Derived record) : m_record(std::make_unique<Derived>(std::move(record))), m_class(&CLASS<Derived>) {}
    Poly(const Poly& other) : Poly(other ? other.m_class->copy(*other) : Poly()) {}
    Poly(Poly&&) noexcept = default;
    Poly& operator=(const Poly& other) { return *this = Poly(other); }
    Poly& operator=(Poly&&) noexcept = default;

    // The classes that can be made by name.
    static Registry<Poly (*)()>& Classes() {
        static Registry<Poly (*)()> classes;
        return classes;
    }

    // A fresh record of the named class; none for a name that is not registered.
    static Poly Make(std::string_view class_name) {
        const auto* make = Classes().Find(class_name);
        return make ? (*make)() : Poly();
    }

    explicit operator bool() const { return m_record != nullptr; }
    Base* get() { return m_record.get(); }
    const Base* get() const { return m_record.get(); }
    Base& operator*() { return *m_record; }
    const Base& operator*() const { return *m_record; }
    Base* operator->() { return get(); }
    const Base* operator->() const { return get(); }

    // For the field table: the whole record with its real type.
    Elements Held() const {
        return m_record ? Elements{m_class->type, dynamic_cast<const void*>(get()), 1} : Elements{};
    }

    // For the field table: like Make, in place.
    TypedValue Become(std::string_view class_name) {
        *this = Make(class_name);
        return m_record ? TypedValue{m_class->type, dynamic_cast<void*>(get())} : TypedValue{};
    }

private:
    struct Class {
        const ValueType* type;
        Poly (*copy)(const Base& record);
    };

    template <class Derived>
    static Poly Copy(const Base& record) {
        return static_cast<const Derived&>(record);
    }

    template <class Derived>
    static constexpr Class CLASS = {&TypeOf<Derived>(), &Copy<Derived>};

    std::unique_ptr<Base> m_record;
    const Class* m_class = nullptr;
};

// Stands right below a record and lets a Poly<Base> hold it by name.
#define REGISTER_RECORD(Base, Derived)          \
    inline const bool IS_REGISTERED_##Derived = \
        Poly<Base>::Classes().Add(#Derived, [] { return Poly<Base>(Derived()); })
