// A level as it's stored: the text of its file, and facts about it such as tags.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <expected>
#include <functional>
#include <memory>
#include <vector>

class LevelData;

struct ILevelAsset {
    virtual ~ILevelAsset() = default;
    virtual const std::string& ContentHash() const = 0;  // identifies the version of the content
    virtual const std::string& Name() const = 0;

    // Reads the level on the first call. Later calls return the same object. Null if the text can't
    // be read; the reason is logged.
    virtual std::shared_ptr<const ::LevelData> LevelData() const = 0;
    // Call this if the level can't be played. Returns true if LevelData now returns another level
    // to play instead, and false if there is none.
    virtual bool UseFallback() const = 0;

    virtual bool HasTag(std::string_view tag) const = 0;
    virtual std::vector<std::string> Tags() const = 0;
};

// For editing tools: the game never raises these.
struct ISerializableLevel {
    virtual ~ISerializableLevel() = default;
    Event<> OnAssetWillSerialize, OnAssetDeserialized;
};

// The tags that level editors offer.
struct LevelTags {
    static constexpr std::string_view easy = "easy";
};

class LevelAsset final : public ILevelAsset, public ISerializableLevel {
public:
    // Returns the text of the level file, or an error.
    using ReadDocument = std::function<std::expected<std::string, std::string>()>;

    explicit LevelAsset(std::string name = "", std::string levelDataJSON = "")
        : name_(std::move(name)), levelDataJSON_(std::move(levelDataJSON)) {}
    // The text is only read when it's needed. If that level can't be read or played, "instead" is
    // used.
    LevelAsset(std::string name, ReadDocument readDocument, ReadDocument instead = {})
        : name_(std::move(name)),
          readDocument_(std::move(readDocument)),
          readFallback_(std::move(instead)) {}

    void Members(MemberList& m) {
        m("levelDataJSON", levelDataJSON_);
        m("contentHash", contentHash_);
        m("tags", tags_);
    }

    void OnMembersRead() { levelData_.reset(); }

    const std::string& ContentHash() const override;  // a hash of the text, unless one was stored
    const std::string& Name() const override { return name_; }
    std::shared_ptr<const ::LevelData> LevelData() const override;
    bool UseFallback() const override;
    bool HasTag(std::string_view tag) const override;
    std::vector<std::string> Tags() const override;  // without empty ones

private:
    std::expected<std::shared_ptr<::LevelData>, std::string> Read() const;

    std::string name_, levelDataJSON_;
    mutable std::string contentHash_;
    mutable ReadDocument readDocument_, readFallback_;
    std::vector<std::string> tags_;
    mutable std::shared_ptr<const ::LevelData> levelData_;
};
