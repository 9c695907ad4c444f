// A type as a value. A forward declaration is enough, so you can name an interface without
// including its header.
#pragma once
#include <string_view>

class TypeId {
public:
    template <class T> static constexpr TypeId Of() { return TypeId(&Signature<T>); }

    bool operator==(const TypeId&) const = default;
    std::string_view Name() const;  // without its namespace
    std::string_view FullName() const;

    // An arbitrary order that stays the same during one run.
    struct Less {
        bool operator()(TypeId a, TypeId b) const;
    };

private:
    using Text = const char*();
    constexpr explicit TypeId(Text* signature) : signature_(signature) {}
    template <class T> static const char* Signature() { return __PRETTY_FUNCTION__; }

    Text* signature_;
};
