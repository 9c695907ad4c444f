game_module(LINKS boot/configuration boot/di cloud/themes economy/items engine/canvas engine/motion engine/node
                  foundation/console foundation/fibers foundation/flows level/session liveops/entrypoints
                  minigames/hiddenitems rewards/core ui/languages ui/toolkit ui/views/stack ui/views/tutorials
                  ui/views/widgets ui/views/widgets/texts)
