// A mailbox for notes. Code that grants a reward leaves a note, and the screen that shows the
// reward later takes the note out. Notes are sorted by the type that you name, as in
// GetReminders<LevelCompletedRewardReminder>(). To add a note of a derived class, name the base
// class as well; otherwise, that call doesn't find it. Notes are only kept in memory.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/collections/contains.h"

#include <memory>
#include <vector>

struct IVisualReminders {
    virtual ~IVisualReminders() = default;

    // Does nothing if this object has already been added.
    template <class T> void AddReminder(std::shared_ptr<T> reminder) {
        if (!HasReminder<T>(reminder)) RemindersOf(TypeId::Of<T>()).push_back(std::move(reminder));
    }

    // In the order in which they were added.
    template <class T> std::vector<std::shared_ptr<T>> GetReminders() {
        std::vector<std::shared_ptr<T>> all;
        for (const auto& one : RemindersOf(TypeId::Of<T>()))
            all.push_back(std::static_pointer_cast<T>(one));
        return all;
    }
    // Returns the first one, or null.
    template <class T> std::shared_ptr<T> GetReminder() {
        const Reminders& all = RemindersOf(TypeId::Of<T>());
        return all.empty() ? nullptr : std::static_pointer_cast<T>(all.front());
    }
    template <class T> bool HasReminder(const std::shared_ptr<T>& reminder) {
        const Reminders& all = RemindersOf(TypeId::Of<T>());
        return Contains(all, reminder);
    }
    template <class T> bool HasAnyReminders() { return !RemindersOf(TypeId::Of<T>()).empty(); }

    template <class T> void ClearReminders() { RemindersOf(TypeId::Of<T>()).clear(); }
    template <class T> void ClearReminder(const std::shared_ptr<T>& reminder) {
        std::erase(RemindersOf(TypeId::Of<T>()), reminder);
    }
    // Removes and returns the first one, or returns null.
    template <class T> std::shared_ptr<T> ClaimNextReminder() {
        const std::shared_ptr<T> next = GetReminder<T>();
        ClearReminder<T>(next);
        return next;
    }

protected:
    using Reminders = std::vector<std::shared_ptr<void>>;
    virtual Reminders& RemindersOf(TypeId type) = 0;
};
