// Logs analytics events about levels, and adds the session's id to every BasicEvent during a
// session.
#pragma once
#include "LevelEventDecorators.h"
#include "LevelEventsLogger.h"
#include "analytics/events/IAnalytics.h"
#include "level/session/ILevelSessionEvents.h"

class LevelEventsSystem {
public:
    LevelEventsSystem(const LevelEventsServices& services,
                      const IConfigGetter<LevelAnalyticsConfig>& config,
                      LevelRecordings& recordings, ILevelSessionEvents& sessions)
        : replayDecorator_(config, recordings),
          sessionIdConnection_(services.analytics.RegisterDecorator(sessionIdDecorator_)),
          replayConnection_(services.analytics.RegisterDecorator(replayDecorator_)),
          logger_(services, sessionIdDecorator_),
          levelWillBeDestroyed_(sessions.LevelWillBeDestroyed.Connect(
              [this] { sessionIdDecorator_.SetSessionId({}); })) {
        services.levelAnalyticsObservers.Register(logger_);
    }

private:
    LevelSessionIdDecorator sessionIdDecorator_;
    LevelEndStateEventReplayDecorator replayDecorator_;
    Connection sessionIdConnection_, replayConnection_;
    LevelEventsLogger logger_;
    Connection levelWillBeDestroyed_;
};
