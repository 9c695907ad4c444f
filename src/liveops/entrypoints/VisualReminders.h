#pragma once
#include "IVisualReminders.h"

#include <map>

class VisualReminders : public IVisualReminders {
    Reminders& RemindersOf(TypeId type) override { return remindersPerType_[type]; }
    std::map<TypeId, Reminders, TypeId::Less> remindersPerType_;
};
