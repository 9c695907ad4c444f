// True if a list contains a value: Contains(cells, at). With a member, true if that member of any
// item has the value: Contains(tasks, id, &Task::id).
#pragma once
#include <algorithm>
#include <functional>

template <class List, class Value, class Member = std::identity>
bool Contains(const List& list, const Value& value, Member member = {}) {
    return std::ranges::find(list, value, member) != std::ranges::end(list);
}
