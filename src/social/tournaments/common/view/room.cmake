game_module(LINKS engine/canvas engine/node foundation/console foundation/fibers foundation/flows liveops/entrypoints
                  liveops/features social/tournaments/common ui/languages ui/toolkit/input ui/views/widgets/layout)
