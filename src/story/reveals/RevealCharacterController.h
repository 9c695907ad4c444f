// Copies of people as they looked before a change. Only the second camera sees them. They move like
// the originals.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <map>
#include <set>

class CharacterAttachment;
class RevealCharacter;
struct ICharacterLoader;
struct ICharacterPlacementController;
struct ICharactersController;

class RevealCharacterController {
public:
    RevealCharacterController(ICharacterLoader& characterLoader,
                              ICharacterPlacementController& characterPlacementController,
                              ICharactersController& charactersController)
        : characterLoader_(characterLoader),
          characterPlacementController_(characterPlacementController),
          charactersController_(charactersController) {}

    // The copy wears what the person wears now or, with resetCustomizations, the default clothes.
    // If there is already a copy, returns that, whatever it wears. Null if the person isn't placed
    // or can't be loaded, or if the copy is removed before it's ready.
    Routine AddPreRevealCharacter(std::string characterId, bool resetCustomizations,
                                  EnumeratorResult<Ref<Node>> characterInstance);
    void RemovePreRevealCharacter(const std::string& characterId);
    std::size_t Count() const { return revealCharacters_.size(); }

private:
    Node& Copy(const Node& original, const std::string& characterId, Node& character,
               bool resetCustomizations) const;
    static void CopyAttachment(CharacterAttachment& thing, Node& copy, RevealCharacter& mirror);

    ICharacterLoader& characterLoader_;
    ICharacterPlacementController& characterPlacementController_;
    ICharactersController& charactersController_;
    std::map<std::string, Ref<Node>> revealCharacters_;
    std::set<std::string> loading_;
};
