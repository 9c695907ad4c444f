// Whether a list has a value: Contains(cells, at). With a member, whether one of its items has it
// there: Contains(tasks, id, &Task::id).
#pragma once
#include <algorithm>
#include <functional>

template <class List, class Value, class Member = std::identity>
bool Contains(const List& list, const Value& value, Member member = {}) {
    return std::ranges::find(list, value, member) != std::ranges::end(list);
}
