/*
 * Lets the console place, remove, equip and print people. The constructor registers the commands,
 * whose handlers call the private methods. Commands that load something are routines, so the
 * console can wait for them; the others finish at once. Wrong names are reported through
 * Commands::Fail before anything is changed.
 */
#include "CharacterCommands.h"

#include "ICharacterLoader.h"
#include "ICharacterPlacementController.h"
#include "engine/models/model.h"
#include "engine/models/skeleton_animator.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/characters/model/ICharacterAttachmentController.h"
#include "story/characters/model/ICharactersController.h"

#include <algorithm>
#include <cmath>

CharacterCommands::CharacterCommands(Commands& commands, ICharacterPlacementController& placement,
                                     ICharacterLoader& loader, ICharactersController& characters,
                                     ICharacterAttachmentController& attachments,
                                     ICharacterAttachmentLoader& attachmentLoader)
    : commands_(commands),
      placement_(placement),
      loader_(loader),
      characters_(characters),
      attachments_(attachments),
      attachmentLoader_(attachmentLoader) {
    // Goes with the parameters that name somebody who is already there. It asks the controller at
    // each call, so it follows later placing and removing. People whose loading failed are still
    // listed there, but without a node, and are left out.
    const auto people = [this] {
        std::vector<std::string> ids;
        for (const PlacedCharacter& one : placement_.IteratePlacedCharacters())
            if (one.character) ids.push_back(one.id);
        return ids;
    };
    using Number = std::optional<float>;
    // The handlers keep a pointer to this object, so it has to live for as long as the commands
    // can be called.
    commands.Add("Characters.Place",
                 "Places a person at x and z (metres), turned by the heading (degrees), and waits "
                 "until they are there",
                 {{"character"}, {"x"}, {"z"}, {"heading"}},
                 [this](std::string id, Number x, Number z, Number heading) {
                     return Place(std::move(id), x, z, heading);
                 });
    commands.Add("Characters.Remove", "Removes a person", {{"character", people}},
                 [this](std::string id) { Remove(id); });
    commands.Add("Characters.Print",
                 "Prints where people are, what they wear and carry, and what they do",
                 {{"character", people}}, [this](std::optional<std::string> id) { Print(id); });
    commands.Add("Characters.Attach", "Gives a person something to carry",
                 {{"character", people}, {"thing"}}, [this](std::string id, std::string thing) {
                     return Attach(std::move(id), std::move(thing));
                 });
    commands.Add("Characters.Detach", "Takes away something that a person carries",
                 {{"character", people}, {"thing"}},
                 [this](std::string id, std::string thing) { Detach(id, thing); });
}

// Reports the error itself, so callers just return. Somebody whose loading failed counts as not
// placed, because there is no node for them.
bool CharacterCommands::IsPlaced(const std::string& id) {
    if (placement_.GetPlacedCharacter(id)) return true;
    commands_.Fail(Format("\"{0}\" isn't there: use Characters.Place first", id));
    return false;
}

// ---------------------------------------------------------------- placing and removing
// Archives also contain other templates. Only people have a CharacterCustomizationConfiguration.
Routine CharacterCommands::Place(std::string id, std::optional<float> x, std::optional<float> z,
                                 std::optional<float> heading) {
    // PlaceCharacter ends without a message if there is no template, so the template is loaded
    // here first to be able to report that.
    EnumeratorResult<CharacterTemplate> character;
    co_yield loader_.LoadCharacterTemplate(id, character);
    if (!character.value || !character.value->Find<CharacterCustomizationConfiguration>()) {
        commands_.Fail(Format("There is nobody called \"{0}\"", id));
        co_return;
    }
    // Omitted numbers count as 0, and people stand at height 0. With x = 2, heading = 90 and no z,
    // the person stands at (2, 0, 0), turned by 90 degrees about the vertical axis. Somebody who
    // is already there is moved, not loaded again.
    const Vector3 position{x.value_or(0), 0, z.value_or(0)};
    co_yield placement_.PlaceCharacter(
        id, {position, Quaternion::FromAngles({0, heading.value_or(0), 0})});
}

void CharacterCommands::Remove(const std::string& id) {
    if (IsPlaced(id)) placement_.RemoveCharacter(id);
}

Routine CharacterCommands::Attach(std::string id, std::string thing) {
    // Comes first, so that nothing is loaded for somebody who isn't there.
    if (!IsPlaced(id)) co_return;
    EnumeratorResult<AttachmentTemplate> attachment;
    // The template is needed only to learn whether the thing exists; AddAttachment is given the
    // name.
    co_yield attachmentLoader_.LoadCharacterAttachmentTemplate(thing, attachment);
    // The strings are moved only in the branch that succeeds, so the message below can still use
    // the name.
    if (attachment.value)
        co_yield attachments_.AddAttachment(std::move(id), std::move(thing));
    else
        commands_.Fail(Format("There is no \"{0}\" to carry", thing));
}

void CharacterCommands::Detach(const std::string& id, const std::string& thing) {
    // Looks the name up first, so that a wrong one gives an error. It has to match exactly.
    if (!std::ranges::count(attachments_.AttachmentsOf(id), thing))
        return commands_.Fail(Format("\"{0}\" carries no \"{1}\"", id, thing));
    attachments_.RemoveAttachment(id, thing);
}

// ---------------------------------------------------------------- who is there
void CharacterCommands::Print(const std::optional<std::string>& id) {
    // An id that isn't there is an error, but without an id everybody is printed, and no output at
    // all is a valid answer.
    if (id && !IsPlaced(*id)) return;
    for (const PlacedCharacter& one : placement_.IteratePlacedCharacters())
        if (one.character && (!id || one.id == *id)) PrintCharacter(one.id, *one.character);
}

// Rounds to two decimals, and turns −0 into 0.
static float RoundToHundredths(float value) { return std::round(value * 100) / 100 + 0.0f; }

// Prints one line with the id, x, z, heading and triangles, then indented lines for details. Parts
// that a person lacks are skipped, so this also works for a node without a model, a skeleton or
// looks.
void CharacterCommands::PrintCharacter(const std::string& id, const Node& character) const {
    const Vector3 place = character.WorldPosition();
    const auto* const model = character.Find<Model>();
    // The height is left out. Values are rounded for reading: 1.237 is shown as 1.24. Without a
    // model the count is 0.
    PrintLine(Format("{0} {1} {2} {3} triangles={4}", id, RoundToHundredths(place.x),
                     RoundToHundredths(place.z),
                     RoundToHundredths(character.WorldRotation().Angles().y),
                     model ? model->TriangleCount() : 0));
    // Looks come from the characters controller, not from the node, so they show what was chosen,
    // while the parts below show what the model displays.
    if (const auto person = characters_.GetCharacter(id))
        for (const CharacterCustomization* const look : person->IterateActiveCustomisations())
            PrintLine(Format("  {0} {1}", look->category, look->id));
    if (model)
        for (const std::string& part : model->VisibleParts())
            PrintLine(Format("  shows {0}", part));
    for (const std::string& thing : attachments_.AttachmentsOf(id))
        PrintLine(Format("  carries {0}", thing));
    // A layer whose state has no name gets no line. A share of 0.333 is printed as 0.33.
    if (const auto* const skeleton = character.Find<SkeletonAnimator>())
        for (const int layer : {0, 1})
            if (const auto state = skeleton->Current(layer); !state.name.empty())
                PrintLine(Format("  layer {0}: {1} {2}", layer, state.name,
                                 RoundToHundredths(state.share)));
}
