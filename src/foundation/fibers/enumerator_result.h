// Passes a result from a routine back to the one that yielded it.
#pragma once
#include <memory>

// Copies share one value, so routines take it by value:
//   EnumeratorResult<bool> bought;
//   co_yield shop.Buy(offer, bought);
//   if (bought) …
template <class T> class EnumeratorResult {
    std::shared_ptr<T> shared_ = std::make_shared<T>();

public:
    EnumeratorResult() = default;
    EnumeratorResult(const EnumeratorResult&) = default;

    T& value = *shared_;
    operator const T&() const { return value; }
};
