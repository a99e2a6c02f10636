// Closed tables from a name to code. Data can pick a name; it can never reach what is not in the table.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

// The members of one family by name: makers, member functions or any other value. Walking it gives the pairs of name
// and value in the order of the names.
template <class Value>
class Registry {
public:
    // Adds a member. A name that is taken is a mistake in the program. Answers true, to initialise a constant with.
    bool Add(std::string_view name, Value value) {
        if (m_members.emplace(name, std::move(value)).second) return true;
        throw std::logic_error("The name is registered twice: " + std::string(name));
    }

    // The member with exactly this name, or none.
    const Value* Find(std::string_view name) const {
        const auto found = m_members.find(name);
        return found == m_members.end() ? nullptr : &found->second;
    }

    size_t size() const { return m_members.size(); }
    auto begin() const { return m_members.begin(); }
    auto end() const { return m_members.end(); }

private:
    std::map<std::string, Value, std::less<>> m_members;
};

// The classes derived from Base that REGISTER_CLASS has named.
template <class Base>
Registry<std::unique_ptr<Base> (*)()>& ClassesOf() {
    static Registry<std::unique_ptr<Base> (*)()> classes;
    return classes;
}

// A new object of the registered class with this name, or none.
template <class Base>
std::unique_ptr<Base> MakeByName(std::string_view class_name) {
    const auto* make = ClassesOf<Base>().Find(class_name);
    return make ? (*make)() : nullptr;
}

// Stands right below a class and lets MakeByName<Base> make it.
#define REGISTER_CLASS(Base, Class)           \
    inline const bool IS_REGISTERED_##Class = \
        ClassesOf<Base>().Add(#Class, []() -> std::unique_ptr<Base> { return std::make_unique<Class>(); })
