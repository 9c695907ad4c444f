#include "GameSessionManager.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"
#include "foundation/text/strings.h"
#include "foundation/time/date.h"
#include "persistence/device/IActivityEvents.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/KorvanePlayerPrefs.h"

namespace {
constexpr const char* lastMinimise = "DirectorLastMinimise";
constexpr const char* lastVersion = "GameSessionManagerLastMinorVersion";
constexpr const char* dateFormat = "0:d/M/yyyy HH:mm:ss";  // stored dates begin with this 0

DateTime LastMinimise() {
    const std::string stored = KorvanePlayerPrefs::GetString(lastMinimise);
    return ParseDate(stored, dateFormat).value_or(DateTime::On(2000, 1, 1));
}

// Everything after the first point. If an update changes it, a new session begins.
std::string_view MinorAndPatch(std::string_view version) {
    const std::size_t point = version.find('.');
    return point == version.npos ? "" : version.substr(point + 1);
}
}  // namespace

void GameSessionConfig::Members(MemberList& m) {
    m("PlayPauseForNewSession", PlayPauseForNewSession);
}

GameSessionManager::GameSessionManager(IConfigGetter<GameSessionConfig>& configuration,
                                       const ISystemInfo& systemInfo, IActivityEvents& activity)
    : configuration_(configuration), systemInfo_(systemInfo) {
    focus_ = activity.FocusChanged.Connect(
        [this](bool focused) { focused ? CheckNewSession() : StoreTime(); });
    quit_ = activity.Quitting.Connect([this] {
        StoreTime();
        StoreVersion();
    });
    firstCheck_.Start(CheckInFirstFrame());
}

// Waits for the first frame, because nobody is listening yet while modules are being built.
Routine GameSessionManager::CheckInFirstFrame() {
    co_yield NextStep;
    CheckNewSession();
}

bool GameSessionManager::HasPendingSessionForRecipient(const void* recipient) const {
    const auto known = pending_.find(recipient);
    return known == pending_.end() ? hasGottenNewSessionAfterBoot_ : known->second;
}

void GameSessionManager::StartNewSession() {
    hasGottenNewSessionAfterBoot_ = true;
    pending_.clear();
    NewSessionStarted.Raise();
}

void GameSessionManager::CheckNewSession() {
    const std::int64_t away = (DateTime::UtcNow() - LastMinimise()).Seconds();
    const std::string version = KorvanePlayerPrefs::GetString(lastVersion);
    if (away > configuration_.Get()->PlayPauseForNewSession ||
        MinorAndPatch(version) != MinorAndPatch(systemInfo_.GetVersionName()))
        StartNewSession();
    StoreTime();
    StoreVersion();
}

void GameSessionManager::StoreTime() const {
    KorvanePlayerPrefs::SetString(lastMinimise, ToText(DateTime::UtcNow(), dateFormat));
}

void GameSessionManager::StoreVersion() const {
    KorvanePlayerPrefs::SetString(lastVersion, systemInfo_.GetVersionName());
}
