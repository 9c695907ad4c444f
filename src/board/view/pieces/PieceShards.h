// The burst of a plain piece: shards of what it was made of, in its colour.
#pragma once
#include "board/view/board/BoardEffect.h"
#include "board/view/board/ColourPictures.h"

class Particles;

class PieceShards : public BoardEffect {
public:
    void Members(MemberList& m) override;

protected:
    Routine AnimationLogic(EffectParameters parameters) override;

private:
    Ref<Particles> shards_;
    ColourPictures pictures_;
};
