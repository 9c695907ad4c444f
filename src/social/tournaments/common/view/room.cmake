game_module(LINKS engine/canvas engine/node foundation/fibers liveops/entrypoints liveops/features social/tournaments/common
                  ui/toolkit/input ui/views/widgets/layout)
