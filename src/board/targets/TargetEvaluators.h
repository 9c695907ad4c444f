// What attracts seekers, and how much, as set in content/TargetEvaluators.json.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/definitions/TargetEvaluator.h"

class TargetEvaluators final : public SettingsBlock {
public:
    static std::expected<TargetEvaluators, std::string> Read(std::string_view text);

    void Members(MemberList&) override {}

    // The first piece in the list that isn't defined. Empty if there is none.
    std::string FindUndefinedPiece(const PieceDefinitions& definitions) const override;

    // Creates new evaluators in the order of the list, because some of them remember their board.
    std::vector<std::unique_ptr<TargetEvaluator>> GetEvaluators() const;

private:
    std::vector<std::unique_ptr<TargetEvaluator>> targetEvaluators_;
};
