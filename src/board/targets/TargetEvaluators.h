// What counts for a seeker, and how much: content/TargetEvaluators.json.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/definitions/TargetEvaluator.h"

class TargetEvaluators final : public SettingsBlock {
public:
    static std::expected<TargetEvaluators, std::string> Read(std::string_view text);

    void Members(MemberList&) override {}

    // The first piece that one of them names and nobody has defined, or nothing.
    std::string FindMissing(const PieceDefinitions& definitions) const override;

    // New ones in the order of the list: some remember their board.
    std::vector<std::unique_ptr<TargetEvaluator>> GetEvaluators() const;

private:
    std::vector<std::unique_ptr<TargetEvaluator>> targetEvaluators_;
};
