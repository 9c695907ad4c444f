// The kind of a level: "main.normal.hard" is a hard main level. It decides which steps a session
// has, which rewards it brings, and what some views look like.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace PlayFlowIdentifiers {
inline constexpr std::string_view Main = "Main";
// For players who have enough stars for all tasks to come.
inline constexpr std::string_view MainEndOfContent = "MainEndOfContent";
inline constexpr std::string_view EocAttemptsTournament = "EocAttemptsTournament";
inline constexpr std::string_view VideoMatchLevel = "VideoMatchLevel";
}  // namespace PlayFlowIdentifiers

enum class LevelPlayingContextMatch {
    None,  // at least one part differs
    PartialNoMatch,
    PartialOneMatch,
    PartialTwoMatches,
    Full
};

class LevelPlayingContext {
public:
    static constexpr std::string_view Any = "any";  // fits everything, but isn't counted as a match

    // Empty parts become "any".
    explicit LevelPlayingContext(std::string_view flowContext = "", std::string_view levelType = "",
                                 std::string_view difficulty = "");

    // These are in lower case.
    const std::string& FlowContext() const { return parts_[0]; }
    const std::string& LevelType() const { return parts_[1]; }
    const std::string& Difficulty() const { return parts_[2]; }
    std::string GetFullContextKey() const;

    LevelPlayingContextMatch GetMatchResult(const LevelPlayingContext& other) const;

    // These ignore case, and are always false for "any".
    bool IsFlowContextAFullMatch(std::string_view context) const { return IsMatch(0, context); }
    bool IsLevelTypeAFullMatch(std::string_view levelType) const { return IsMatch(1, levelType); }
    bool IsDifficultyAFullMatch(std::string_view difficulty) const {
        return IsMatch(2, difficulty);
    }

private:
    bool IsMatch(int part, std::string_view other) const;
    std::string parts_[3];
};

namespace FlowContextMatching {
// Also true for MainEndOfContent and EocAttemptsTournament.
bool IsMainFlow(const LevelPlayingContext& context);
bool IsNightmareLevel(const LevelPlayingContext& context);
}  // namespace FlowContextMatching

namespace LevelPlayingContextUtility {
// If several entries match equally well, the last one wins, or the first if no part of
// them matches.
bool IsBetterPartialResult(LevelPlayingContextMatch currentResult,
                           LevelPlayingContextMatch newResult);

// Returns the entry with the best partial match, or null if there is none. Look for a full match
// yourself first, because those are skipped. T must have a Context().
template <class T> const T* FindBestPartialResult(const LevelPlayingContext& context,
                                                  const std::vector<T>& contextList) {
    const T* best = nullptr;
    auto match = LevelPlayingContextMatch::None;
    for (const T& entry : contextList) {
        const auto its = entry.Context().GetMatchResult(context);
        if (!IsBetterPartialResult(match, its)) continue;
        best = &entry;
        match = its;
    }
    return best;
}
}  // namespace LevelPlayingContextUtility
