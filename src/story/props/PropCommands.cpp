/*
 * Registers a console command that prints the number of props being loaded, then a line for each
 * running piece of furniture.
 */
#include "LumoraPropsSystem.h"
#include "PropsLoading.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

// Leaves out the other places of the episode, which are loaded but hidden.
PropCommands::PropCommands(Commands& commands, const PropVisualizerController& props) {
    // The command keeps a reference to props, which must outlive it.
    commands.Add("Props.Print",
                 "Prints each piece of furniture in the current place with its variation",
                 [&props] {
                     PrintLine(Format("loading {0}", PropsLoading::NumPropsLoading));
                     for (const auto& [id, placed] : props.All())
                         for (const auto& one : placed.places) {
                             if (!one.component->Running()) continue;
                             // Null as long as no instance exists, for example during loading;
                             // then "-" is printed.
                             const SharedVariation shown = one.visualizer->ShownVariation();
                             PrintLine(Format("prop {0} {1}", id, shown ? shown->Id() : "-"));
                         }
                 });
}
