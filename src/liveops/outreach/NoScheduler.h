// Stands in until something shows notices.
#pragma once
#include "IScheduler.h"

struct NoScheduler : IScheduler {
    void ScheduleNotification(const Notification&) override {}
    void CancelNotification(std::string_view) override {}
};
