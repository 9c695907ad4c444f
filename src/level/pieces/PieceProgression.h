// Finds out which new piece comes next, and how close it is. Players see this after a win.
#pragma once
#include "IPieceProgressionController.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "level/databases/LevelMetaData.h"
#include "rewards/core/RewardPackage.h"

class Node;
struct ILevelAssetDatabaseGetter;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct IMainProgressionModel;

struct PieceProgressionConfig {
    int minLevelRequirement = 7;
    int maxLevelDifference = 20;

    void Members(MemberList& m);
};

// ---------------------------------------------------------------- the pieces that can be shown
struct PieceProgressionVisual {
    std::string id, readableName;
    std::string picture;                          // empty: the icon from the goals
    PresentStyle parcel = PresentStyle::Mystery;  // depends on who sends it

    void Members(MemberList& m);
};

struct PieceProgressionDatabase {
    static constexpr auto path = "PieceProgression/PieceProgressionDatabase";
    std::vector<PieceProgressionVisual> customPieces;

    void Members(MemberList& m) { m("customPieces", customPieces); }
    bool HasPiece(std::string_view id) const { return Find(id) != nullptr; }
    std::string GetReadableName(std::string_view id) const;  // in English; empty if it isn't listed
    Node* CreateVisual(std::string_view id, Node& parent) const;  // fills `parent`; may be null
    PresentStyle GetParcel(std::string_view id) const;

private:
    const PieceProgressionVisual* Find(std::string_view id) const;
};

// ---------------------------------------------------------------- the model
class PieceProgressionController : public IPieceProgressionController {
public:
    PieceProgressionController(IMainProgressionModel& mainProgressionModel,
                               ILevelAssetDatabaseGetter& levelDatabases,
                               ILevelSessionEvents& events,
                               IConfigGetter<PieceProgressionConfig>& configGetter);

    bool ShouldRun() const override;
    int GetCurrentLevel() const override;
    int GetNextPieceCurrentStep() const override { return GetCurrentStep(GetCurrentLevel()); }
    int GetNextPieceTargetStep() const override { return GetTargetStep(GetCurrentLevel()); }
    int GetPreviousPieceCurrentStep() const override {
        return GetCurrentStep(GetCurrentLevel() - 1);
    }
    int GetPreviousPieceTargetStep() const override { return GetTargetStep(GetCurrentLevel() - 1); }
    std::optional<std::string> GetNextPieceId() const override {
        return GetPieceId(GetCurrentLevel());
    }
    std::optional<std::string> GetPreviousPieceId() const override;
    std::optional<std::string> GetPieceId(int level) const override;
    bool HasNextPiece(int level) const override { return GetNextFeatureIndex(level) >= 0; }
    bool WasNewPieceUnlocked() const override { return wasNewPieceUnlocked_; }
    void ConsumeUnlockedPiece() override { wasNewPieceUnlocked_ = false; }

private:
    void ReadIntroductions(const LevelAssetDatabaseMetaData& levels);
    int GetNextFeatureIndex(int level) const;      // -1 if there is none
    int GetPreviousFeatureIndex(int level) const;  // -1 if there is none
    int GetTargetStep(int level) const;
    int GetCurrentStep(int level) const;
    std::optional<std::string> FindId(int index) const;
    void OnFinalResult(const ILevelSessionData& session);

    IMainProgressionModel& mainProgressionModel_;
    IConfigGetter<PieceProgressionConfig>& configGetter_;
    std::vector<PieceIdIntroductionIndex> introductionLevels_;  // sorted by level
    bool wasNewPieceUnlocked_ = false;
    const Connection finalResult_;
};
