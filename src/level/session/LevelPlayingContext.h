// What kind of level is played: "main.normal.hard" is a hard one among the main levels. Every step
// of a visit, every table of rewards and many looks are chosen by it.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace PlayFlowIdentifiers {
inline constexpr std::string_view Main = "Main";
inline constexpr std::string_view MainEndOfContent = "MainEndOfContent";  // behind the last level
inline constexpr std::string_view EocAttemptsTournament = "EocAttemptsTournament";
inline constexpr std::string_view VideoMatchLevel = "VideoMatchLevel";
}  // namespace PlayFlowIdentifiers

enum class LevelPlayingContextMatch {
    None,  // something differs
    PartialNoMatch,
    PartialOneMatch,
    PartialTwoMatches,
    Full
};

class LevelPlayingContext {
public:
    static constexpr std::string_view Any = "any";  // fits everything, and is never a match

    // What is empty is any.
    explicit LevelPlayingContext(std::string_view flowContext = "", std::string_view levelType = "",
                                 std::string_view difficulty = "");

    // In small letters.
    const std::string& FlowContext() const { return parts_[0]; }
    const std::string& LevelType() const { return parts_[1]; }
    const std::string& Difficulty() const { return parts_[2]; }
    std::string GetFullContextKey() const;

    LevelPlayingContextMatch GetMatchResult(const LevelPlayingContext& other) const;

    // In any letters. Never true for "any".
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
bool IsMainFlow(const LevelPlayingContext& context);  // also behind the last level
bool IsNightmareLevel(const LevelPlayingContext& context);
}  // namespace FlowContextMatching

namespace LevelPlayingContextUtility {
// Of several that fit equally well the last one is taken, of those without any match the first.
bool IsBetterPartialResult(LevelPlayingContextMatch currentResult,
                           LevelPlayingContextMatch newResult);

// The entry that fits best without being the same: look for that one yourself, before. None when
// all differ. Entries have a Context().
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
