// Gives each class a small number the first time it's needed, so that one bit can store the answer
// to "does it have one of these?". The numbers may differ between runs, so never store them.
#pragma once
#include <cstdint>
#include <string>
#include <type_traits>
#include <typeinfo>

int ClassNumber(const std::type_info& type);

template <class T> int ClassNumber() {
    static const int number = ClassNumber(typeid(T));
    return number;
}

class ClassBits {
public:
    static constexpr int capacity = 256;

    bool operator[](int number) const { return words_[number >> 6] >> (number & 63) & 1; }

    void Set(int number, bool on = true) {
        const std::uint64_t bit = std::uint64_t(1) << (number & 63);
        words_[number >> 6] = on ? words_[number >> 6] | bit : words_[number >> 6] & ~bit;
    }

private:
    std::uint64_t words_[capacity / 64] = {};
};

// True for classes that are marked with an attribute, which is an empty base class.
template <class T, class Attribute> inline constexpr bool HasAttribute =
    std::is_base_of_v<Attribute, T>;

// The class's name for messages, without the namespace or class that it's nested in.
std::string ShortNameOf(const std::type_info& type);
