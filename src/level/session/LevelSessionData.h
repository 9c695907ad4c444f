// The runner's implementation of a session's data, and the session's id.
#pragma once
#include "ILevelSessionData.h"

#include <vector>

// There is only one of these. It holds the id of the latest session.
struct ILevelSessionIdReader {
    virtual ~ILevelSessionIdReader() = default;
    virtual const std::string& LevelSessionId() const = 0;  // empty before the first session
};

class LevelSessionIdContainer : public ILevelSessionIdReader {
public:
    const std::string& LevelSessionId() const override { return levelSessionId_; }
    void GenerateNewLevelSessionId();

private:
    std::string levelSessionId_;
};

class LevelSessionData : public ILevelSessionDataWriter {
public:
    explicit LevelSessionData(const ILevelSessionIdReader& sessionIdReader)
        : sessionIdReader_(sessionIdReader) {}

    const std::string& SessionId() const override { return sessionIdReader_.LevelSessionId(); }
    bool CompletedLevel() const override { return completedLevel_; }
    const LevelPlayingContext& Context() const override { return context_; }
    void SetCompletedStatus(bool isCompleted) override { completedLevel_ = isCompleted; }
    void SetContext(LevelPlayingContext context) override { context_ = std::move(context); }

private:
    void* FindCustomData(TypeId type) const override;
    void StoreCustomData(TypeId type, std::shared_ptr<void> data) override;

    struct CustomData {
        TypeId type;
        std::shared_ptr<void> data;
    };

    const ILevelSessionIdReader& sessionIdReader_;
    LevelPlayingContext context_;
    bool completedLevel_ = false;
    std::vector<CustomData> customData_;
};
