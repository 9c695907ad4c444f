// The three things that the service is asked about the player's document.
#pragma once
#include "SentChange.h"
#include "cloud/requests/UserSettingsRecords.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

template <class R> class CloudRequest;
struct CloudResponse;
struct IAccount;
struct IApplicationLifeCycleEvents;
struct IChangeDetector;
struct ICloudDataCache;
struct ILocalDataCache;
struct IRequestFactory;

// Success: this is the newest copy. NotLatestVersion: nothing was done, and here is the newest one.
enum class CloudDataState : std::uint8_t { Failed, NoDataInCloud, NotLatestVersion, Success };

struct CloudDataResult {
    CloudDataState State = CloudDataState::Failed;
    int ReturnCode = -1;
    UserSettingsResult UserSettingsContainer = {};
};

class UserSettingsRequests {
public:
    struct Needs {
        IRequestFactory& requestFactory;
        const IAccount& account;
        const ICloudDataCache& cloudData;
        ILocalDataCache& localData;
        const IChangeDetector& changes;
    };
    UserSettingsRequests(Needs needs, IApplicationLifeCycleEvents& lifeCycle);

    // Whether the cached copy is that of whoever is signed in.
    bool HasOwnCopy() const;
    bool HasUnansweredChange() const { return sent_.For(UserId()) != SentChangeKind::Nothing; }
    bool ShouldPatch() const;
    // No copy has come since the start or the last return to the game.
    bool ShouldPerformDownloadForThisSession() const {
        return !hasDownloadedUserSettingsThisSession_;
    }

    Routine GetCloudData(EnumeratorResult<CloudDataResult> result);
    // What has been sent without an answer. Else what has changed since the cached copy or, without
    // one, the whole document. Whoever takes over a success calls ForgetChange in the same frame.
    Routine SendChange(EnumeratorResult<CloudDataResult> result);
    void ForgetChange() { sent_.Forget(); }

private:
    std::string UserId() const;
    void KeepChange();
    Routine AskForChange(EnumeratorResult<CloudDataResult> result);
    // What the log says of each outcome.
    struct Texts {
        const char *success, *noDataInCloud, *notLatestVersion, *failure;
    };
    static const Texts getTexts, createTexts, patchTexts;
    Routine Ask(CloudRequest<UserSettingsResult> request, Texts texts,
                EnumeratorResult<CloudDataResult> result);
    CloudDataState StateOf(const CloudResponse& response, const UserSettingsResult& came) const;

    const Needs needs_;
    SentChange sent_;
    bool hasDownloadedUserSettingsThisSession_ = false;
    const Connection foreground_;
};
