#include "TargetEvaluators.h"

#include "board/definitions/ContentParts.h"
#include "foundation/records/member_copier.h"

std::expected<TargetEvaluators, std::string> TargetEvaluators::Read(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return std::unexpected(document.error());
    TargetEvaluators all;
    ContentProblems problems;
    all.targetEvaluators_ = ReadContentParts<TargetEvaluator>(document->Top(), problems);
    if (!problems.empty()) return std::unexpected(problems.front());
    return all;
}

std::string TargetEvaluators::FindUndefinedPiece(const PieceDefinitions& definitions) const {
    for (const auto& evaluator : targetEvaluators_)
        if (std::string missing = evaluator->FindUndefinedPiece(definitions); !missing.empty())
            return missing;
    return {};
}

std::vector<std::unique_ptr<TargetEvaluator>> TargetEvaluators::GetEvaluators() const {
    std::vector<std::unique_ptr<TargetEvaluator>> made;
    for (const auto& original : targetEvaluators_) {
        made.push_back(Kinds<TargetEvaluator>::MakeSameClass(*original));
        MemberCopier().Copy(memberType<TargetEvaluator>, original.get(), made.back().get());
    }
    return made;
}
