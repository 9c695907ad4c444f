game_module(LINKS boot/configuration boot/di boot/lifecycle economy/visuals engine/canvas engine/node
                  foundation/console foundation/fibers foundation/flows foundation/text liveops/collections
                  mainflow/widgets persistence/settings rewards/stash story/rendering/textures ui/languages ui/views/stack
                  ui/views/widgets)
