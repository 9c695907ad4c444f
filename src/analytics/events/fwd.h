// Names for headers that only mention analytics.
#pragma once

struct AnalyticsEvent;
struct IAnalytics;
class EventClasses;
