// A mailbox: who grants something during a level leaves a note, and the screen that shows it later
// takes it out. Notes are kept by the type that is named:
// GetReminders<LevelCompletedRewardReminder>(). Nothing is stored.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/collections/contains.h"

#include <memory>
#include <vector>

struct IVisualReminders {
    virtual ~IVisualReminders() = default;

    // The same object only once.
    template <class T> void AddReminder(std::shared_ptr<T> reminder) {
        if (!HasReminder<T>(reminder)) Of(TypeId::Of<T>()).push_back(std::move(reminder));
    }

    // In the order in which they came.
    template <class T> std::vector<std::shared_ptr<T>> GetReminders() {
        std::vector<std::shared_ptr<T>> all;
        for (const auto& one : Of(TypeId::Of<T>())) all.push_back(std::static_pointer_cast<T>(one));
        return all;
    }
    // The first; null without any.
    template <class T> std::shared_ptr<T> GetReminder() {
        const Reminders& all = Of(TypeId::Of<T>());
        return all.empty() ? nullptr : std::static_pointer_cast<T>(all.front());
    }
    template <class T> bool HasReminder(const std::shared_ptr<T>& reminder) {
        const Reminders& all = Of(TypeId::Of<T>());
        return Contains(all, reminder);
    }
    template <class T> bool HasAnyReminders() { return !Of(TypeId::Of<T>()).empty(); }

    template <class T> void ClearReminders() { Of(TypeId::Of<T>()).clear(); }
    template <class T> void ClearReminder(const std::shared_ptr<T>& reminder) {
        std::erase(Of(TypeId::Of<T>()), reminder);
    }
    // Takes the first one out; null without any.
    template <class T> std::shared_ptr<T> ClaimNextReminder() {
        const std::shared_ptr<T> next = GetReminder<T>();
        ClearReminder<T>(next);
        return next;
    }

protected:
    using Reminders = std::vector<std::shared_ptr<void>>;
    virtual Reminders& Of(TypeId type) = 0;
};
