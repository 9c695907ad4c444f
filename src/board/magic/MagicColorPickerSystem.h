// Knows which colour is the most common, and which ones are claimed by magics at work.
#pragma once
#include "board/model/ISystem.h"
#include "board/model/MatchColors.h"
#include "board/model/Pieces.h"

class MagicColorPickerSystem final : public ISystem, public ITickableSystem, public IHashedSystem {
public:
    explicit MagicColorPickerSystem(Pieces& pieces);

    void Start() override;
    void Tick() override;
    void Members(MemberList& m) override;

    // The ranking moves only now and then, and whenever a colour is claimed.
    MatchColors MostFrequentAvailableColor() const;  // none when all are claimed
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

    void ReadMagic();
    void Count(const Piece& piece, int change);
    void AddPiece(Piece& piece);
    void RemovePiece(Piece& piece);
    void CountAnew();
    void UpdateMostFrequentAvailableColor();

    Pieces& pieces_;
    std::string idToTarget_;
    std::vector<std::string> ignoreCellsWithPieceIds_;
    float delayBetweenColorCheck_ = 1, currentTimer_ = 1;  // seconds
    std::vector<ColorCount> colorCounter_, sortedAvailableColors_;
    std::vector<MatchColors> targetedColors_;
    std::vector<Piece*> blockingPieces_;  // each hides a piece that isn't counted
    std::vector<Connection> connections_;
};
