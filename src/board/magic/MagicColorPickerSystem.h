// Tracks which colour is the most common, and which ones are claimed by magics at work.
#pragma once
#include "board/model/MatchColors.h"
#include "board/model/Pieces.h"
#include "board/systems/ISystem.h"

class MagicColorPickerSystem final : public ISystem, public ITickableSystem, public IHashedSystem {
public:
    explicit MagicColorPickerSystem(Pieces& pieces);

    void Start() override { UpdateMostFrequentAvailableColor(); }
    void Tick() override;
    void Members(MemberList& m) override;

    // Ranks the colours by the number of their pieces. This also happens at regular intervals, and
    // whenever a colour is claimed. Call it before you choose a colour, or its pieces may all be
    // gone.
    void UpdateMostFrequentAvailableColor();

    MatchColors MostFrequentAvailableColor() const;  // None if all are claimed
    std::vector<MatchColors> GetTargetColors(int numColorsToTarget) const;
    void FillTargetColors(std::vector<MatchColors>& targetColors, int numColorsToTarget) const;

    void LockColors(const std::vector<MatchColors>& colors);
    void ReleaseColors(const std::vector<MatchColors>& colors);
    const std::vector<MatchColors>& TargetedColors() const { return targetedColors_; }

private:
    struct ColorCount {
        MatchColors color = MatchColors::None;
        int count = 0;

        void Members(MemberList& m);
    };

    bool IsHidden(const Piece& piece) const;

    Pieces& pieces_;
    std::string idToTarget_;
    std::vector<std::string> ignoreCellsWithPieceIds_;     // cells with these pieces don't count
    float delayBetweenColorCheck_ = 1, currentTimer_ = 1;  // seconds
    std::vector<ColorCount> sortedAvailableColors_;
    std::vector<MatchColors> targetedColors_;
};
