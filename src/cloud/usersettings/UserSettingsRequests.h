// Asks the service for the player's document, and sends the document or changes to it.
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

// Success: the result has the newest copy. NotLatestVersion: the same, but the change wasn't
// applied.
enum class CloudDataState : std::uint8_t { Failed, NoDataInCloud, NotLatestVersion, Success };

struct CloudDataResult {
    CloudDataState State = CloudDataState::Failed;
    int ReturnCode = -1;
    UserSettingsResult UserSettingsContainer = {};
};

class UserSettingsRequests {
public:
    struct Services {
        IRequestFactory& requestFactory;
        const IAccount& account;
        const ICloudDataCache& cloudData;
        ILocalDataCache& localData;
        const IChangeDetector& changeDetector;
    };
    UserSettingsRequests(Services needs, IApplicationLifeCycleEvents& lifeCycle);

    // True if the cached copy belongs to the player who is signed in.
    bool HasOwnCopy() const;
    bool HasUnansweredChange() const {
        return sentChange_.For(UserId()) != SentChangeKind::Nothing;
    }
    bool ShouldPatch() const;
    // True if no copy has been fetched since the start, or since the last return to the game.
    bool ShouldPerformDownloadForThisSession() const {
        return !hasDownloadedUserSettingsThisSession_;
    }

    Routine GetCloudData(EnumeratorResult<CloudDataResult> result);
    // Sends an unanswered change again. If there is none, sends what has changed since the cached
    // copy or, without a copy, the whole document. After storing a successful result, the caller
    // must call DiscardChange in the same frame.
    Routine SendChange(EnumeratorResult<CloudDataResult> result);
    void DiscardChange() { sentChange_.Clear(); }

private:
    std::string UserId() const;
    void StoreChange();
    Routine SendStoredChange(EnumeratorResult<CloudDataResult> result);
    // The log message for each outcome.
    struct Texts {
        const char *success, *noDataInCloud, *notLatestVersion, *failure;
    };
    static const Texts getTexts, createTexts, patchTexts;
    Routine SendRequest(CloudRequest<UserSettingsResult> request, Texts texts,
                        EnumeratorResult<CloudDataResult> result);
    CloudDataState StateOf(const CloudResponse& response, const UserSettingsResult& came) const;

    const Services services_;
    SentChange sentChange_;
    bool hasDownloadedUserSettingsThisSession_ = false;
    const Connection returnedToGame_;
};
