// The base of records about people.
#pragma once
#include "foundation/records/marks.h"
#include "story/actions/CutsceneData.h"
#include "story/characters/loading/ICharacterAction.h"

// A record about one person, who is loaded before the scene begins. The base is ActionData, or
// ParallelActionData for records that can run in parallel.
template <class Base, class Marker = ICharacterAction> struct CharacterActionDataOf : Base, Marker {
    std::string characterId;

    std::string CharacterId() const override { return characterId; }
    void Members(MemberList& m) override {
        Base::Members(m);
        m("characterId", characterId);
    }
};
