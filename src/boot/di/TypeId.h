// A type as a value. It may be one that is only declared: who names an interface needn't include
// it.
#pragma once
#include <string_view>

class TypeId {
public:
    template <class T> static constexpr TypeId Of() { return TypeId(&Signature<T>); }

    bool operator==(const TypeId&) const = default;
    std::string_view Name() const;  // without the namespace it stands in
    std::string_view FullName() const;

    // Some order that holds for one run.
    struct Less {
        bool operator()(TypeId a, TypeId b) const;
    };

private:
    using Text = const char*();
    constexpr explicit TypeId(Text* signature) : signature_(signature) {}
    template <class T> static const char* Signature() { return __PRETTY_FUNCTION__; }

    Text* signature_;
};
