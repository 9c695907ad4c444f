game_module(LINKS boot/di boot/lifecycle cloud/themes economy/lives engine/canvas engine/motion engine/node foundation/flows
                  liveops/entrypoints liveops/seasonpass liveops/themes persistence/store rewards/core rewards/effects
                  story/customization story/customization/outfits ui/languages ui/views/stack ui/views/widgets)
