// Live features as in the real program. The test sets the calendar and the time:
//
//   struct SeasonTest : testing::Test, LiveFeatures {
//       SeasonHandler handler;
//       SeasonTest() { Features().RegisterFeatureHandler(handler); }
//   };
//   Send({RunOf("season", 1)});  // lasts an hour
//   Features().ActivateFeature(handler);
//   Pass(3600);
#pragma once
#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/FeatureRecords.h"
#include "cloud/requests/faked_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/date_helper.h"
#include "foundation/time/fake_calendar.h"
#include "liveops/features/FeatureManagerSystem.h"
#include "liveops/features/IFeatureSyncPoints.h"
#include "liveops/outreach/IScheduler.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/TimeTracker.h"

class LiveFeatures {
public:
    // Adds the sections of other modules, for tests that need more of the document.
    using AddSections = void (*)(SettingsSections&);

    explicit LiveFeatures(AddSections others = [](SettingsSections&) {}) {
        FiberCtrl::Begin();
        sections_.Add<FeatureManagerPersistableState>("fmps", Table::Private);
        others(sections_);
        Start();
    }

    FeatureManager& Features() { return run_->system.featureManager; }
    UserSettingsManager& Document() { return run_->document; }
    TimeTracker& Timers() { return run_->timeTracker; }

    std::int64_t Now() const { return std::int64_t(DateTimeExtensions::ToUtcEpoch(calendar.now)); }
    void Pass(double seconds) { calendar.now = calendar.now + TimeSpan::FromSeconds(seconds); }

    // A run that began a minute ago and lasts another hour. Its id is the type and the number, such
    // as "season-1".
    FeatureDTO RunOf(const std::string& type, int number) const {
        return {.Id = type + "-" + std::to_string(number),
                .Type = type,
                .StartAt = Now() - 60,
                .EndAt = Now() + 3600,
                .Meta = Json::Table({}),
                .MetaVersion = 1};
    }

    // Sets the service's calendar and time, and lets the game request them.
    void Send(FeaturesGetResult calendarOfService) {
        service.Answer(Endpoints::FeaturesGet, calendarOfService);
        service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now());
        Refresh();
    }
    void Send(std::vector<FeatureDTO> available) { Send({.Available = std::move(available)}); }
    void Refresh() {
        Features().UpdateFeatureLists();
        while (Features().IsUpdatingFeatureList()) FiberCtrl::Step();
    }

    // Closes the game and starts it again, with everything that it has stored. Handlers must be
    // registered again.
    void Restart() {
        KorvanePlayerPrefs::WriteAndWait();
        run_.reset();
        service.store.Reopen();
        Start();
    }

    FakeCalendar calendar{DateTime::On(2026, 1, 5, 8)};
    FakedService service;
    RecordingAnalytics analytics{AddFeatureEvents};
    IFeatureSyncPoints syncPoints;
    FakeLifeCycle lifeCycle;

    struct Notices : IScheduler {
        void EnableNotifications() override {}
        void DisableNotifications() override {}
        bool AreNotificationsEnabled() const override { return true; }
        void CancelAllNotificationsWithGroupId(const std::optional<std::string>&) override {}
        bool Contains(std::string_view id) const override { return all.contains(std::string(id)); }
        void ScheduleNotification(const Notification& notice) override { all[notice.Id] = notice; }
        void CancelNotification(std::string_view id) override { all.erase(std::string(id)); }
        std::map<std::string, Notification> all;
    } notices;

    struct Synchronizer : ICloudSynchronizer {
        void RegisterCloudSynchronizable(ICloudSynchronizable& one, int) override { its = &one; }
        Routine Synchronize(EnumeratorResult<bool>, bool) override { co_return; }
        void ToggleSynchronizationForUserAuthenticatedSynchronisers(bool) override {}
        bool IsSynchronizationEnabledForUserAuthenticatedSynchronisers() const override {
            return true;
        }
        ICloudSynchronizable* its = nullptr;
    } synchronizer;

private:
    struct Program {
        explicit Program(LiveFeatures& t)
            : document(0, t.idle_, {}, nullptr, t.sections_),
              timeTracker(t.lifeCycle),
              system(timeTracker, t.service.core.targetingParametersHandler, t.analytics, document,
                     t.syncPoints, t.lifeCycle, t.service.requests,
                     t.service.core.cloudResponseEvents, t.synchronizer, t.notices) {}
        UserSettingsManager document;
        TimeTracker timeTracker;
        FeatureManagerSystem system;
    };
    void Start() { run_ = std::make_unique<Program>(*this); }

    SettingsSections sections_;
    SynchronizerSlot idle_;
    std::unique_ptr<Program> run_;
};
