// The game on one machine, with the real modules for accounts and the player's document, and the
// real service. Several installations take turns, because a process has only one store. Each keeps
// its own disk.
//
//   Town town;                       // the service
//   Installation one(town, "first"), two(town, "second");
//   one.Start();
//   one.LogIn("Odile");
//   one.Win(100);
//   one.Synchronize();
//   one.Kill();                      // what the disk hasn't got is lost
#pragma once
#include "analytics/events/IExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "boot/constants/IConstantsProvider.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/accounts/AccountEvents.h"
#include "cloud/accounts/AccountHooks.h"
#include "cloud/accounts/AccountSystem.h"
#include "cloud/accounts/DeviceSynchronization.h"
#include "cloud/accounts/ProfileAccess.h"
#include "cloud/accounts/ProfileEvents.h"
#include "cloud/accounts/PublicData.h"
#include "cloud/client/KorvaneGwsCoreSystem.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "cloud/profiles/ProfileRefresher.h"
#include "cloud/requests/fake_web.h"
#include "cloud/sync/CloudSynchronizer.h"
#include "cloud/users/ExternalAccounts.h"
#include "cloud/users/Friends.h"
#include "cloud/users/UserEvents.h"
#include "cloud/users/UserSynchronizationSystem.h"
#include "cloud/usersettings/UserSettingsCloudSystem.h"
#include "cloud/usersettings/UserSwitchEvents.h"
#include "economy/items/InventoryService.h"
#include "engine/files/roots.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_request.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/text/links.h"
#include "foundation/time/date_helper.h"
#include "foundation/time/test_day.h"
#include "foundation/values/build_properties.h"
#include "liveops/outreach/no_push.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/settings/UserSettingsSystem.h"
#include "persistence/store/IInstallTime.h"
#include "persistence/store/InstallId.h"
#include "persistence/store/opened_store.h"
#include "service/Passes.h"
#include "service/Service.h"

#include <chrono>
#include <map>
#include <thread>

struct NoAvatars : IProfileAvatars {
    std::vector<const AvatarSprite*> GetAllAvatarSprites() const override { return {}; }
    std::vector<const AvatarFrame*> GetAllAvatarFrames() const override { return {}; }
};
// Lets the threads run that write and answer.
inline void SleepBriefly() { std::this_thread::sleep_for(std::chrono::microseconds(20)); }

class Town {
public:
    Town() {
        fileRoots.data = fileRoots.configuration = folder_.path;
        fileRoots.content = SOURCE_FOLDER "/content";
        (void)FileSystem::WriteAllBytes(folder_ / "secrets.json",
                                        R"({"SHARED_GAME_SECRET": "oddly"})");
        std::vector<Service::AddSubject> subjects = Service::AllSubjects();
        subjects.push_back(GivePasses);
        service_ = std::make_unique<Service>(subjects);
        address = service_->Start();
        Handshake::RequireHandshake(address, "oddly");
    }
    ~Town() {
        service_.reset();
        WebRequest::CancelAll();
    }

    static WebAnswer Ask(WebCall call) {
        const WebRequest request(std::move(call));
        while (!request.IsDone()) SleepBriefly();
        return request.Answer();
    }
    std::string Do(const std::string& action, const std::string& words = "",
                   const std::string& player = "") const {
        return Ask({.url = address + "/do",
                    .body = "player=" + player + "&action=" + action + "&words=" + UrlEncode(words),
                    .headers = {{"Content-Type", "application/x-www-form-urlencoded"}}})
            .body;
    }
    std::string TokenOf(const std::string& name) const {
        return Ask({.url = address + "/pass?name=" + UrlEncode(name)}).body;
    }

    std::string address;

private:
    // Does the same as the page for signing in. The name is also the id.
    static void GivePasses(Subject& subject) {
        subject.Get("/pass", [](const ServiceRequest& asked, Database& data) {
            const std::string name = asked.Field("name");
            data.Execute("INSERT OR IGNORE INTO holders VALUES (?, ?, 0, 0)", name, name);
            data.Execute(
                "INSERT OR IGNORE INTO consents (id, holder, client, nonce, secret, issued, "
                "code) VALUES (?, ?, 'game', '', 'secret', 0, '')",
                name, name);
            const auto now = DateHelper::UnixNow();
            return ServiceAnswer{200, Passes::TokenFor(data, name, now)};
        });
    }

    const TestDay day_;
    const TemporaryFolder folder_;
    std::unique_ptr<Service> service_;
};

class Installation {
public:
    Installation(Town& town, std::string uid) : town_(town), uid_(std::move(uid)) {}

    void Start() {
        store_.Reopen();
        FiberCtrl::Begin();
        game_ = std::make_unique<Game>(*this);
    }
    // Works at any time, whatever the game is doing.
    void Kill() {
        FiberCtrl::AbandonAll();
        leftOver_.clear();
        game_.reset();
        Workers::Finish();
    }
    void Close() {
        Save();
        Kill();
    }

    struct Player : IUserSettingsProvider {
        void ShowIncompatibilityInfo(std::optional<std::string> version) override {
            told += "needs " + version.value_or("?") + " ";
        }
        Routine ShowApplicationQuitView() override {
            told += "farewell ";
            co_return;
        }
        Routine ChooseUserSettingsForUserSwitch(Json, Json,
                                                EnumeratorResult<LoginPickResult> result) override {
            told += "whose ";
            co_yield NextStep;
            result.value = choice;
        }
        std::string told;
        LoginPickResult choice = LoginPickResult::Cancel;
    } player;

    // Runs frames until the routine ends. False if it takes more than this many.
    bool Run(Routine routine, int frames = 100'000) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        for (; frames > 0; --frames) {
            const bool goesOn = fiber.Step();
            Frame();
            if (!goesOn) return true;
        }
        leftOver_.push_back(std::move(fiber));  // it's killed with the game
        return false;
    }
    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    // Waits as long as the service needs, which may be busy.
    void FramesUntil(const std::function<bool()>& isSo) {
        for (int left = 100'000; left > 0 && !isSo(); --left) Frame();
    }
    void Save() {
        const EnumeratorResult<WriteResult> result;
        Run(KorvanePlayerPrefs::WriteNow(result));
        if (!result.value.written) throw std::runtime_error(result.value.reason);
    }
    Preferences OnDisk() const { return store_.OnDisk(); }
    bool Synchronize(int frames = 100'000, bool isNewSession = true) {
        const EnumeratorResult<bool> wasRun;
        const bool ended = Run(game_->synchronizer.Synchronize(wasRun, isNewSession), frames);
        if (ended) game_->synchronizer.Deliver();
        return ended;
    }
    // With an empty name, the player closes the page. If signing in takes more than this many
    // frames, returns in the middle of it.
    bool LogIn(const std::string& name, int frames = 100'000) {
        game_->pass.next = name;
        const EnumeratorResult<bool> result;
        Run(Account().DoLogin("google", result), frames);
        return result;
    }
    bool LogOut(int frames = 100'000) {
        const EnumeratorResult<bool> result;
        Run(Account().DoLogout(result, {}), frames);
        return result;
    }
    MigrateResult::StateEnum SwitchTo(const std::string& type, const std::string& name) {
        (type == "apple" ? game_->secondPass : game_->pass).next = name;
        const EnumeratorResult<MigrateResult> result;
        Run(Account().DoMigrateAccount(type, result));
        return result.value.State;
    }
    DeleteUserResponse DeleteUser(int frames = 100'000) {
        const EnumeratorResult<DeleteUserResponse> result;
        Run(Account().DeleteUser(result), frames);
        return result;
    }
    // Like the real account, this one forgets the player before it raises the event.
    void WithdrawConsent() {
        game_->pass.slot.Delete();
        game_->pass.AccountLoggedOut.Raise();
    }
    void SpoilToken() { game_->pass.token.Save("spoilt"); }
    void Boot() { game_->lifeCycle.BootWasCompleted(); }

    int Coins() { return Items().Get("Coin"); }
    void Win(int coins) {
        Items().items["Coin"] += coins;
        game_->document.userSettings.SaveLocalSettings();
    }
    Inventory::PersistableState& Items() {
        return *game_->document.userSettings.GetSettings<Inventory::PersistableState>();
    }
    IAccount& Account() { return game_->account.account; }
    UserSettingsManager& Document() { return game_->document.userSettings; }
    IUserSettingsStatus& Status() { return game_->cloud.userSettingsStatus; }
    std::string TakeLog() { return std::exchange(player.told, {}); }
    std::string Reported() { return game_->analytics.Text(); }

    std::string version = "1.2";
    int framesForAnAnswer = 0;  // the delay of each answer; the service has done its work by then
    bool hasQuit = false;

private:
    // Signs in the player that the test has named, and stores them like the real account.
    struct Pass : IExternalAccount {
        Pass(Town& town, const char* type)
            : town(town), type(type), slot(type, "Pass"), token(type, "Token") {}
        std::string AccountType() const override { return type; }
        bool IsAccountSupportedOnPlatform() const override { return true; }
        bool HasValidUser() const override { return slot.Exists(); }
        bool IsInitialized() const override { return true; }
        bool IsSessionValid() const override { return HasValidUser(); }
        std::optional<ExternalUser> GetUser() const override {
            if (!HasValidUser()) return {};
            return ExternalUser{.DisplayName = slot.Load(),
                                .Id = slot.Load(),
                                .AccessToken = token.Load(),
                                .AccountType = type};
        }
        std::vector<ExternalUser> GetFriendsUsers() const override {
            std::vector<ExternalUser> users;
            for (const char* const id : friends) users.push_back({.Id = id});
            return users;
        }
        Routine DoLogin(EnumeratorResult<bool> result) override {
            co_yield NextStep;
            if (!next.empty()) {
                slot.Save(next);
                token.Save(town.TokenOf(next));
            }
            result.value = !next.empty();
        }
        Routine DoLogout(LogoutOptions, EnumeratorResult<bool> result) override {
            result.value = HasValidUser();
            slot.Delete();
            co_return;
        }
        Routine DoSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) override {
            return DoLogout(std::move(options), result);
        }

        Town& town;
        const std::string type;
        PlayerPrefsSignedString slot, token;
        std::string next;
        std::vector<const char*> friends = {"Ada", "Ben"};
    };

    struct Machine : ISystemInfo,
                     IInstallTime,
                     IConstantsProvider,
                     IInternetConnectionStatus,
                     NoPushNotification,
                     IVellumApplication,
                     ISharedViewControllersFactory,
                     IConfigGetter<ExternalAccountsSynchronizationConfiguration>,
                     IExternalAnalytics {
        explicit Machine(Installation& installation)
            : installation(installation), address(installation.town_.address) {}
        std::string GetDeviceId() const override { return installation.uid_; }
        std::string GetVersionCode() const override { return "12"; }
        std::string GetVersionName() const override { return installation.version; }
        std::int64_t GetSecondsSinceFirstInstall() const override { return 60; }
        const std::optional<std::string>& GetConstantValue(std::string_view name) const override {
            return name == "CLOUD_URL" ? address : secret;
        }
        std::optional<std::string> FindConstantValue(std::string_view name) const override {
            return GetConstantValue(name);
        }
        bool IsConnected() const override { return true; }
        void Quit() override { installation.hasQuit = true; }
        std::unique_ptr<IBasicDialogViewController> CreateBasicDialogViewController() override {
            return nullptr;
        }
        struct Spinner : ISpinnerViewController {
            void ShowView(const std::string&) override {}
            void UpdateMessage(const std::string&) override {}
            void CloseView() override {}
        };
        std::unique_ptr<ISpinnerViewController> CreateSpinnerViewController() override {
            return std::make_unique<Spinner>();
        }
        std::shared_ptr<const ExternalAccountsSynchronizationConfiguration> Get() const override {
            return std::make_shared<ExternalAccountsSynchronizationConfiguration>(
                ExternalAccountsSynchronizationConfiguration{
                    {{"google", true}, {"apple", true}, {"closed", false}}});
        }
        void RegisterListener(IExternalAnalyticsListener&) override {}
        void Track(std::string_view, const ExternalValue&) override {}

        Installation& installation;
        const std::optional<std::string> address, secret = "oddly";
    };

    struct Game {
        explicit Game(Installation& installation)
            : pass(installation.town_, "google"),
              secondPass(installation.town_, "apple"),
              machine(installation),
              player(installation.player) {
            web.answer = [this, frames = installation.framesForAnAnswer](const WebCall& call) {
                const auto [sent, isNew] = onTheirWay.try_emplace(&call, frames, WebAnswer());
                if (isNew) sent->second.second = Town::Ask(call);
                const bool hasCome = sent->second.first-- == 0;
                return hasCome ? std::optional(onTheirWay.extract(sent).mapped().second)
                               : std::nullopt;
            };
            externalAccounts.RegisterExternalAccount(pass);
            externalAccounts.RegisterExternalAccount(secondPass);
        }

        FakeLifeCycle lifeCycle;
        Pass pass, secondPass;
        Machine machine;
        IUserSettingsProvider& player;
        RecordingAnalytics analytics{AddAccountEvents, AddUserEvents, AddUserSwitchEvents,
                                     AddProfileEvents, AddSynchronizationEvents};
        UserSettingsSystem document{UserSettingsInitializationData{}};
        FakeWeb web;
        std::map<const WebCall*, std::pair<int, WebAnswer>> onTheirWay;
        BuildProperties buildProperties;
        InstallId installId;
        KorvaneGwsCoreSystem core{machine, machine, buildProperties, installId, machine, web};
        RequestFactory requests{core.cloudRequestRunner};
        CloudSynchronizer synchronizer{core.authenticationProviderRepository, machine, analytics};
        DeviceSynchronizationSystem devices{requests,
                                            machine,
                                            core.authenticationProviderRepository,
                                            synchronizer,
                                            core.targetingParametersHandler,
                                            machine};
        ExternalAccountRepository externalAccounts{analytics, machine, machine};
        UserNotificationImplementation userNotification;
        UserSynchronizationSystem users{requests,
                                        synchronizer,
                                        core.authenticationProviderRepository,
                                        core.requestBuilder,
                                        externalAccounts,
                                        userNotification,
                                        analytics,
                                        machine};
        FriendsSynchronizationSystem friends{requests, synchronizer};
        const NoAvatars avatars;
        ProfileSynchronizationSystem profiles{synchronizer, requests, analytics, avatars};
        LogoutNotificationImplementation logouts;
        AccountSystem account{externalAccounts,
                              machine,
                              users.userRegistrator,
                              users.userState,
                              users.userCache,
                              users.userRegistrator,
                              devices.deviceState,
                              devices.deviceState,
                              devices.deviceRegistrator,
                              friends.friendsCache,
                              friends.friendsDataDownloader,
                              friends.friendsDataDownloader,
                              profiles.profileAccess,
                              users.userDeletion,
                              analytics,
                              logouts,
                              core.cloudRequestRunner,
                              lifeCycle,
                              synchronizer};
        UserSettingsCloudSystem cloud{document.userSettings,
                                      document.userSettings,
                                      document.userSettings,
                                      document.userSettings,
                                      document.userSettings,
                                      document.userSettingsCloudSynchronizer,
                                      account.account,
                                      player,
                                      machine,
                                      analytics,
                                      machine,
                                      lifeCycle,
                                      requests,
                                      synchronizer};
        PublicDataCreator publicData{profiles.publicDataProvider, document.userSettings};
        ProfileRefresher refresher{synchronizer, synchronizer, account.account,
                                   profiles.profileAccess, document.userSettings};
    };

    void Frame() {
        FiberCtrl::Step();
        KorvanePlayerPrefs::OnFrameEnd();
        SleepBriefly();
    }

    Town& town_;
    const std::string uid_;
    OpenedStore store_;
    std::unique_ptr<Game> game_;
    std::vector<Fiber> leftOver_;
};
