// The activity plug-in. If there is none, a substitute returns default values.
#pragma once
#include "NativePlugins.h"

struct ActivityAndroid {
    static IActivityPlugin& Plugin();
};

struct AndroidNotifications {
    static int ScheduleNotification(std::int64_t secondsFromNow, const std::string& subtitle,
                                    const std::string& tickerText);  // -1 without a plug-in
    static void CancelNotification(int id);
    static void UpdateNotification(int id, std::int64_t secondsFromNow, const std::string& subtitle,
                                   const std::string& tickerText);
};
