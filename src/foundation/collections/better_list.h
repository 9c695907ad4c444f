// A growing list that is also a stack; the top is its end. It may change during a loop, which then
// reads whatever is at the next index.
#pragma once
#include <algorithm>
#include <cassert>
#include <functional>
#include <utility>
#include <vector>

template <class T> class BetterList {
public:
    int Size() const { return int(items_.size()); }
    T& operator[](int index) { return items_[Checked(index)]; }
    const T& operator[](int index) const { return items_[Checked(index)]; }

    void Push(T item) { Add(std::move(item)); }
    T Pop() {
        T top = std::move(Last());
        items_.pop_back();
        return top;
    }
    const T& Peek() const { return (*this)[Size() - 1]; }
    T& Last() { return (*this)[Size() - 1]; }

    void Add(T item) {
        if (items_.size() == items_.capacity())
            items_.reserve(std::max<std::size_t>(32, 2 * items_.capacity()));
        items_.push_back(std::move(item));
    }
    void AddRange(const auto& list) {
        for (const T& item : list) Add(item);
    }
    // Inserts at the front, whatever the index.
    void InsertRange(const auto& list, [[maybe_unused]] int index) {
        items_.insert(items_.begin(), std::begin(list), std::end(list));
    }

    void Remove(const T& item) {  // only the first match
        const auto found = std::find(items_.begin(), items_.end(), item);
        if (found != items_.end()) items_.erase(found);
    }
    void RemoveAt(int index) {  // ignores an index past the end
        if (index < Size()) items_.erase(items_.begin() + Checked(index));
    }
    void Clear() { items_.clear(); }  // keeps the capacity
    void Release() { items_ = {}; }

    // comparer(item of the list, item to find)
    template <class Comparer = std::equal_to<>>
    bool Contains(const T& item, Comparer comparer = {}) const {
        return std::any_of(items_.begin(), items_.end(),
                           [&](const T& one) { return comparer(one, item); });
    }

    // The list's own storage, without spare capacity.
    std::vector<T>& ToArray() {
        items_.shrink_to_fit();
        return items_;
    }

    struct End {};
    struct Walk {
        const BetterList& list;
        int index = 0;

        const T& operator*() const { return list[index]; }
        void operator++() { ++index; }
        bool operator==(End) const { return index >= list.Size(); }
    };
    Walk begin() const { return {*this}; }
    End end() const { return {}; }

private:
    int Checked(int index) const {
        assert(index >= 0 && index < Size() && "The index is outside the list");
        return index;
    }

    std::vector<T> items_;
};
