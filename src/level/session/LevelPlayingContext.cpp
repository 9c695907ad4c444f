/*
 * Builds and compares the three-part key of a level. The constructor brings each part to lower
 * case, and the comparisons rely on that. GetMatchResult grades how well two keys fit, and
 * IsBetterPartialResult ranks such grades for a search through a list.
 */
#include "LevelPlayingContext.h"

#include "foundation/text/strings.h"

namespace {
constexpr std::string_view any = LevelPlayingContext::Any;

std::string NormalizePart(std::string_view text) {
    return text.empty() ? std::string(any) : ToLower(text);
}
}  // namespace

LevelPlayingContext::LevelPlayingContext(std::string_view flowContext, std::string_view levelType,
                                         std::string_view difficulty)
    : parts_{NormalizePart(flowContext), NormalizePart(levelType), NormalizePart(difficulty)} {}

std::string LevelPlayingContext::GetFullContextKey() const {
    return parts_[0] + "." + parts_[1] + "." + parts_[2];
}

// "main.any.hard" against "main.normal.hard" has two equal parts and gives PartialTwoMatches;
// "any.any.any" gives PartialNoMatch.
LevelPlayingContextMatch LevelPlayingContext::GetMatchResult(
    const LevelPlayingContext& other) const {
    int same = 0, matches = 0;
    for (int i = 0; i < 3; ++i) {
        const std::string &a = parts_[i], &b = other.parts_[i];
        if (a == b) {
            ++same;
            // Two "any" parts are equal, which Full needs, but they don't raise a partial grade.
            matches += a != any;
        } else if (a != any && b != any) {
            return LevelPlayingContextMatch::None;
        }
    }
    if (same == 3) return LevelPlayingContextMatch::Full;
    // Relies on the order of the enumerators; matches is at most 2 here, as 3 would have been
    // Full.
    return LevelPlayingContextMatch(int(LevelPlayingContextMatch::PartialNoMatch) + matches);
}

bool LevelPlayingContext::IsMatch(int part, std::string_view other) const {
    return parts_[part] != any && parts_[part] == ToLower(other);
}

bool FlowContextMatching::IsMainFlow(const LevelPlayingContext& context) {
    using namespace PlayFlowIdentifiers;
    return context.IsFlowContextAFullMatch(Main) ||
           context.IsFlowContextAFullMatch(EocAttemptsTournament) ||
           context.IsFlowContextAFullMatch(MainEndOfContent);
}

bool FlowContextMatching::IsNightmareLevel(const LevelPlayingContext& context) {
    return context.IsFlowContextAFullMatch(PlayFlowIdentifiers::VideoMatchLevel);
}

bool LevelPlayingContextUtility::IsBetterPartialResult(LevelPlayingContextMatch currentResult,
                                                       LevelPlayingContextMatch newResult) {
    using enum LevelPlayingContextMatch;
    // Any grade replaces Full. Otherwise an equal one-match or two-match grade replaces the
    // current one, while PartialNoMatch only replaces None.
    return currentResult == Full || newResult == PartialTwoMatches ||
           (newResult == PartialOneMatch && currentResult != PartialTwoMatches) ||
           (newResult == PartialNoMatch && currentResult == None);
}
