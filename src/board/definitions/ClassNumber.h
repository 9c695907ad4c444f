// A small number for each class that somebody asks about, so that "does it have one of these?" is
// one bit. Numbers are given at first mention: they differ between runs and are never stored.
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

// Classes are marked with an empty base class.
template <class T, class Attribute> inline constexpr bool HasAttribute =
    std::is_base_of_v<Attribute, T>;

// For messages: without what the class is nested in.
std::string ShortNameOf(const std::type_info& type);
