// The parameters of analytics events. A parameter that isn't set is different from "" and 0.
#pragma once
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

struct DateTime;

namespace EventParams {
template <class T>
concept ValueType = std::same_as<T, bool> || std::same_as<T, int> || std::same_as<T, double> ||
                    std::same_as<T, std::string> || std::same_as<T, DateTime>;
}

// Only accepts its own type, so a string can't become a bool, or an int a double.
template <EventParams::ValueType T> class EventParam {
public:
    using value_type = T;

    EventParam() = default;
    template <std::same_as<T> Value> EventParam(Value value) : value_(std::move(value)) {}
    template <std::same_as<std::optional<T>> Value> EventParam(Value value)
        : value_(std::move(value)) {}
    EventParam(std::string_view text)
        requires std::same_as<T, std::string>
        : value_(text) {}
    // A null pointer leaves it unset.
    EventParam(const char* text)
        requires std::same_as<T, std::string>
    {
        if (text) value_ = text;
    }

    const std::optional<T>& GetValue() const { return value_; }

    // For member lists, which treat it like a std::optional.
    bool has_value() const { return value_.has_value(); }
    explicit operator bool() const { return has_value(); }
    T& operator*() { return *value_; }
    void reset() { value_.reset(); }
    T& emplace() { return value_.emplace(); }

private:
    std::optional<T> value_;
};

template <class T> struct RequiredParam : EventParam<T> {
    using EventParam<T>::EventParam;
};
template <class T> struct OptionalParam : EventParam<T> {
    using EventParam<T>::EventParam;
};
