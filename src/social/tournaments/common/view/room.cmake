game_module(LINKS engine/canvas engine/node foundation/console foundation/fibers foundation/flows liveops/entrypoints
                  liveops/features social/tournaments/common ui/toolkit/input ui/toolkit/languages ui/views/widgets/layout)
