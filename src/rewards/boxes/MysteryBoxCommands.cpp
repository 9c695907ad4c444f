#include "MysteryBoxCommands.h"

#include "IMysteryBoxResolver.h"
#include "MysteryBoxesConfig.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

MysteryBoxCommands::MysteryBoxCommands(Commands& commands, const IMysteryBoxResolver& resolver,
                                       const IConfigGetter<MysteryBoxesConfig>& configGetter) {
    const auto known = [&configGetter] {
        std::vector<std::string> ids;
        for (const MysteryBox& box : configGetter.Get()->mysteryBoxes) ids.push_back(box.id);
        return ids;
    };
    commands.Add("MysteryBox.Open",
                 "Prints the contents of a box with this seed, or of the next one. Grants nothing",
                 {{"id", known}, {"seed"}}, [&](std::string id, std::optional<int> seed) {
                     if (!configGetter.Get()->TryGetMysteryBox(id))
                         return commands.Fail(Format("There is no box \"{0}\"", id));
                     const auto ahead = resolver.Clone();
                     if (seed) ahead->SetSeed(*seed);
                     for (const GameItemAmount& item : ahead->Resolve(id))
                         PrintLine(Format("{0} {1}", ToText(item.id), item.amount));
                 });
}
