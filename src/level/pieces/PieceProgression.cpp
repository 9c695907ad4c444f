#include "PieceProgression.h"

#include "board/view/goals/VisualGoalPiece.h"
#include "engine/canvas/image.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/records/marks.h"
#include "level/databases/ILevelAssetDatabase.h"
#include "level/next/PassedLevels.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

#include <algorithm>

void PieceProgressionConfig::Members(MemberList& m) {
    m("MinLevelRequirement", minLevelRequirement,
      "The minimum level requirement for this feature to be active.");
    m("MaxLevelDifference", maxLevelDifference,
      AtLeast(
          1,
          "The maximum level difference between the current level and the level of the piece to "
          "be unlocked. If the difference is greater than this value, the piece progress bar "
          "will not be shown."));
}

// ---------------------------------------------------------------- the pieces that can be shown
void PieceProgressionVisual::Members(MemberList& m) {
    m("id", id);
    m("readableName", readableName, Mark::SourceText);
    m("picture", picture);
    m("parcel", parcel);
}

const PieceProgressionVisual* PieceProgressionDatabase::Find(std::string_view id) const {
    const auto found = std::ranges::find(customPieces, id, &PieceProgressionVisual::id);
    return found == customPieces.end() ? nullptr : &*found;
}

std::string PieceProgressionDatabase::GetReadableName(std::string_view id) const {
    const auto* const piece = Find(id);
    return piece ? piece->readableName : "";
}

PresentStyle PieceProgressionDatabase::GetParcel(std::string_view id) const {
    const auto* const piece = Find(id);
    return piece ? piece->parcel : PresentStyle::Mystery;
}

Node* PieceProgressionDatabase::CreateVisual(std::string_view id, Node& parent) const {
    const auto* const piece = Find(id);
    if (!piece) return nullptr;
    Node* const icon = piece->picture.empty()
                           ? Templates::Current().Copy("GameBoard/Goals/" + piece->id, parent)
                           : Templates::Current().Copy("ui/Icon", parent,
                                                       Json::Table({{"picture", piece->picture}}));
    if (!icon) return nullptr;
    icon->SetLayerRecursively(parent.layer);
    icon->GetRectangle().Write({});
    if (auto* const goal = icon->Find<VisualGoalPiece>()) goal->Initialize({});
    return icon;
}

// ---------------------------------------------------------------- which piece comes when
PieceProgressionController::PieceProgressionController(
    IMainProgressionModel& mainProgressionModel, ILevelAssetDatabaseGetter& levelDatabases,
    ILevelSessionEvents& events, IConfigGetter<PieceProgressionConfig>& configGetter)
    : mainProgressionModel_(mainProgressionModel),
      configGetter_(configGetter),
      finalResult_(events.FinalResult.Connect(
          [this](const ILevelSessionData& session) { OnFinalResult(session); })) {
    if (const auto* const levels = levelDatabases.Get("main").MetaData())
        ReadIntroductions(*levels);
}

// If a mechanic and a piece have the same id, the mechanic wins.
void PieceProgressionController::ReadIntroductions(const LevelAssetDatabaseMetaData& levels) {
    const auto* const database =
        Templates::Current().FindData<PieceProgressionDatabase>(PieceProgressionDatabase::path);
    if (!database) return;
    for (const auto* const list :
         {&levels.pieceIntroductionIndices, &levels.mechanicIntroductionIndices})
        for (const PieceIdIntroductionIndex& one : *list) {
            if (!database->HasPiece(one.id)) continue;
            std::erase_if(introductionLevels_,
                          [&](const auto& other) { return other.id == one.id; });
            introductionLevels_.push_back(one);
        }
    std::ranges::stable_sort(introductionLevels_, {}, &PieceIdIntroductionIndex::index);
}

int PieceProgressionController::GetNextFeatureIndex(int level) const {
    const auto next =
        std::ranges::upper_bound(introductionLevels_, level, {}, &PieceIdIntroductionIndex::index);
    return next == introductionLevels_.end() ? -1 : next->index;
}

int PieceProgressionController::GetPreviousFeatureIndex(int level) const {
    const auto next =
        std::ranges::upper_bound(introductionLevels_, level, {}, &PieceIdIntroductionIndex::index);
    return next == introductionLevels_.begin() ? -1 : std::prev(next)->index;
}

std::optional<std::string> PieceProgressionController::FindId(int index) const {
    const auto found =
        std::ranges::find(introductionLevels_, index, &PieceIdIntroductionIndex::index);
    return found == introductionLevels_.end() ? std::nullopt : std::optional(found->id);
}

std::optional<std::string> PieceProgressionController::GetPieceId(int level) const {
    return FindId(GetNextFeatureIndex(level));
}

std::optional<std::string> PieceProgressionController::GetPreviousPieceId() const {
    return FindId(GetPreviousFeatureIndex(GetCurrentLevel()));
}

// ---------------------------------------------------------------- how close the next piece is
int PieceProgressionController::GetCurrentLevel() const {
    return mainProgressionModel_.GetProgress();
}

int PieceProgressionController::GetTargetStep(int level) const {
    return std::min(GetNextFeatureIndex(level) - GetPreviousFeatureIndex(level),
                    configGetter_.Get()->maxLevelDifference);
}

int PieceProgressionController::GetCurrentStep(int level) const {
    return level + GetTargetStep(level) - GetNextFeatureIndex(level);
}

bool PieceProgressionController::ShouldRun() const {
    const int level = GetCurrentLevel(), next = GetNextFeatureIndex(level);
    const auto config = configGetter_.Get();
    return next >= 0 && level >= config->minLevelRequirement &&
           next - level <= config->maxLevelDifference;
}

// The progress hasn't changed yet, so a new piece is unlocked if only one step was missing. If no
// view has shown it by the end of the next level, it's not new any more.
void PieceProgressionController::OnFinalResult(const ILevelSessionData& session) {
    const auto* const level = session.GetCustomData<ILevelInfo>();
    if (level && WasWonElsewhere(*level, mainProgressionModel_)) return;
    wasNewPieceUnlocked_ = ShouldRun() && session.CompletedLevel() &&
                           GetNextPieceTargetStep() == GetNextPieceCurrentStep() + 1;
}
