game_module(LINKS boot/di engine/canvas engine/motion engine/node engine/panels foundation/console foundation/fibers
                  foundation/flows level/session liveops/entrypoints liveops/progression minigames/codes rewards/core
                  ui/languages ui/views/stack ui/views/widgets ui/views/widgets/texts)
