// Used by an attempt to get the next level, and to update the progress after a win. Both classes
// forward the call to objects that features have registered.
#pragma once
#include "ILevelAttemptProgressionWriter.h"
#include "ILevelInfoFetcher.h"

#include <stdexcept>
#include <vector>

// Searches again on each call, so the answer follows the current state of the fetchers.
class CompositeLevelInfoFetcher : public ILevelInfoFetcher, public ILevelInfoFetcherRegistry {
public:
    // Only the address is kept, so the fetcher must outlive this object. Order matters: an earlier
    // fetcher hides a later one whenever both can fetch.
    void Register(ILevelInfoFetcher& fetcher) override { fetchers_.push_back(&fetcher); }

    bool CanFetchLevelInfo() const override { return Find(); }
    std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() override {
        // A null result from the chosen fetcher is passed on; the others aren't asked then.
        if (ILevelInfoFetcher* const fetcher = Find())
            return fetcher->GetInfoForCurrentAvailableLevel();
        throw std::logic_error("No fetchers was registered through ILevelInfoFetcherRegistry");
    }

private:
    ILevelInfoFetcher* Find() const {
        for (ILevelInfoFetcher* const one : fetchers_)
            if (one->CanFetchLevelInfo()) return one;
        return nullptr;
    }
    std::vector<ILevelInfoFetcher*> fetchers_;
};

// Unlike the fetcher above, this calls each registered writer, in the order of registration. With
// none registered, a win changes nothing here.
class CompositeLevelAttemptProgressionWriter : public ILevelAttemptProgressionWriter,
                                               public ILevelAttemptProgressionWriterRegistry {
public:
    void Register(ILevelAttemptProgressionWriter& progressionWriter) override {
        progressionWriters_.push_back(&progressionWriter);
    }
    void ChangeProgressionOnLevelCompleted(const ILevelInfo& level) override {
        for (ILevelAttemptProgressionWriter* const one : progressionWriters_)
            one->ChangeProgressionOnLevelCompleted(level);
    }

private:
    std::vector<ILevelAttemptProgressionWriter*> progressionWriters_;
};
