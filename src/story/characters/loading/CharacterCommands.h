/*
 * Declares the console commands for people. The methods are private because they are reached
 * through the handlers that the constructor registers. Routines take their strings by value, since
 * they go on after the call that started them, while methods that finish at once take references.
 * The services are kept by reference and have to outlive this object.
 */
#pragma once
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class Commands;
struct ICharacterAttachmentController;
struct ICharacterAttachmentLoader;
struct ICharacterLoader;
struct ICharacterPlacementController;
struct ICharactersController;

// Console commands that place people and print how they look.
class CharacterCommands {
public:
    CharacterCommands(Commands& commands, ICharacterPlacementController& placement,
                      ICharacterLoader& loader, ICharactersController& characters,
                      ICharacterAttachmentController& attachments,
                      ICharacterAttachmentLoader& attachmentLoader);

private:
    Routine Place(std::string id, std::optional<float> x, std::optional<float> z,
                  std::optional<float> heading);
    Routine Attach(std::string id, std::string thing);
    void Detach(const std::string& id, const std::string& thing);
    void Remove(const std::string& id);
    // Without an id, prints everybody who has a node.
    void Print(const std::optional<std::string>& id);
    // The node has to be that of the person with this id, as looks and attachments are found by
    // id.
    void PrintCharacter(const std::string& id, const class Node& character) const;
    bool IsPlaced(const std::string& id);  // if not, the command fails

    Commands& commands_;
    ICharacterPlacementController& placement_;
    ICharacterLoader& loader_;
    ICharactersController& characters_;
    ICharacterAttachmentController& attachments_;
    ICharacterAttachmentLoader& attachmentLoader_;
};
