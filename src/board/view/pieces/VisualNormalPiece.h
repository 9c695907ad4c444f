// A plain piece: its picture tells its colour, and it bursts into pieces of that colour.
#pragma once
#include "board/view/board/ColourPictures.h"
#include "board/view/board/VisualPiece.h"

class Sprite;

class VisualColour : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override { Show(); }
    void UpdateVisuals() override { Show(); }

private:
    void Show();

    Ref<Sprite> sprite_;
    ColourPictures pictures_;
    MatchColors shown_{};
};

// The picture of each number of hits that are left; the last one for all above.
class VisualHealth : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override { Show(); }
    void UpdateVisuals() override { Show(); }

private:
    void Show();

    Ref<Sprite> sprite_;
    std::vector<const Picture*> pictures_;
};
