/*
 * Measures progress by counting the tasks that the player chooses, orders such counts, and derives
 * a task's kind from its location.
 */
#include "TaskProgress.h"

#include "TaskProgressionCalculator.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

std::strong_ordering TaskProgress::operator<=>(const TaskProgress& other) const {
    // 1 of 5 is less than 2 of 5, but 1 of 5 against 1 of 4 throws.
    if (total != other.total)
        throw std::logic_error(Format(
            "Cannot compare TaskProgress with different Totals: {0} vs {1}", total, other.total));
    return value <=> other.value;
}

static int CountChosenTasks(const StoryTasks& tasks) {
    // The null test is needed because the last completed tasks can include some that the content
    // no longer has.
    return int(std::ranges::count_if(
        tasks, [](const StoryTaskData* task) { return task && !task->automatic; }));
}

TaskProgressionResult TaskProgressionCalculator::Calculate(const ITaskTree& taskTree) const {
    // Follows the field order of the result. With 5 tasks, 3 completed and 1 of them new, Current
    // is 3 of 5 and Last is 2 of 5.
    return {CountChosenTasks(taskTree.GetTasks()), CountChosenTasks(taskTree.GetCompletedTasks()),
            CountChosenTasks(taskTree.GetLastCompletedTasks())};
}

StoryTaskType StoryTaskTypeProvider::GetTaskType(const StoryTaskData& task) const {
    if (task.locationId == "Wardrobe") return StoryTaskType::Wardrobe;
    if (task.locationId == "Salon") return StoryTaskType::Salon;
    // Any other location counts as an interior, so Undefined is never returned.
    return StoryTaskType::Interior;
}
