// Common operations on lists and maps.
#pragma once
#include "foundation/random/random.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

namespace CollectionExtensions {
template <class List> auto& First(List& list) { return list.at(0); }

template <class List> auto& Last(List& list) {
    if (list.empty()) throw std::out_of_range("Trying to call Last on an empty collection.");
    return list.back();
}

int Count(const auto& source) { return int(std::distance(source.begin(), source.end())); }

template <class List> auto Filter(const List& list, const auto& method) {
    std::vector<typename List::value_type> kept;
    std::copy_if(list.begin(), list.end(), std::back_inserter(kept), method);
    return kept;
}

template <class List> auto Map(const List& list, const auto& convert) {
    std::vector<std::decay_t<decltype(convert(*list.begin()))>> converted;
    std::transform(list.begin(), list.end(), std::back_inserter(converted), convert);
    return converted;
}

// The items of the superset that match nothing in the subset. Calls comparer(item of the superset,
// item of the subset).
template <class List>
auto GetItemsNotIn(const List& superset, const auto& subset, const auto& comparer) {
    return Filter(superset, [&](const auto& item) {
        return std::none_of(subset.begin(), subset.end(),
                            [&](const auto& other) { return comparer(item, other); });
    });
}

template <class Map> typename Map::mapped_type GetValueOrDefault(const Map& map, const auto& key) {
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type{} : found->second;
}

void IncreaseSafely(auto& map, const auto& key, int byAmount) { map[key] += byAmount; }

std::vector<int> Range(int start, int count);
void LogMissingElement();

// NaN for an empty list.
float Average(const auto& numbers) {
    float sum = 0;
    for (const auto number : numbers) sum += float(number);
    return sum / float(numbers.size());
}

void Swap(auto& list, int index0, int index1) { std::swap(list.at(index0), list.at(index1)); }

// Swaps the first occurrences. If an element is missing, logs an error and changes nothing.
template <class List> void SwapElements(List& list, const typename List::value_type& element0,
                                        const typename List::value_type& element1) {
    const auto place0 = std::find(list.begin(), list.end(), element0);
    const auto place1 = std::find(list.begin(), list.end(), element1);
    if (place0 == list.end() || place1 == list.end()) return LogMissingElement();
    std::iter_swap(place0, place1);
}

// Moves an item one place towards the end, or towards the start with MoveUp.
void MoveDown(auto& list, const auto& item) {
    const auto place = std::find(list.begin(), list.end(), item);
    if (place != list.end() && place + 1 != list.end()) std::iter_swap(place, place + 1);
}

void MoveUp(auto& list, const auto& item) {
    const auto place = std::find(list.begin(), list.end(), item);
    if (place != list.end() && place != list.begin()) std::iter_swap(place, place - 1);
}

inline VellumRandom defaultRandom;

// For an empty list, returns the default value without drawing a number.
template <class List>
typename List::value_type GetRandom(const List& list, IRandom& random = defaultRandom) {
    return list.empty() ? typename List::value_type{} : list[random.Range(0, int(list.size()))];
}

void Shuffle(auto& list, IRandom& random = defaultRandom) {
    const int count = int(list.size());
    for (int i = 0; i < count - 1; ++i) std::swap(list[i], list[random.Range(i, count)]);
}

// No element keeps its place, unless there's only one.
void ShuffleNoSameIndices(auto& list, IRandom& random = defaultRandom) {
    const int count = int(list.size());
    for (int i = 0; i < count - 1; ++i) std::swap(list[i], list[random.Range(i + 1, count)]);
}

// Gives the current list the same items as the new one. Items that it already has, as decided by
// matches(existing, new), are kept as they are and stay in front.
template <class List>
void AddNewAndPruneOld(List& current, const List& newList, const auto& matches) {
    List old = current;
    const auto removeFirst = [](List& from, const auto& item) {
        const auto found = std::find(from.begin(), from.end(), item);
        if (found != from.end()) from.erase(found);
    };
    for (const auto& item : newList) {
        const auto found = std::find_if(current.begin(), current.end(),
                                        [&](const auto& one) { return matches(one, item); });
        if (found == current.end())
            current.push_back(item);
        else
            removeFirst(old, *found);
    }
    for (const auto& item : old) removeFirst(current, item);
}
}  // namespace CollectionExtensions
