game_module(LINKS ui/views/widgets analytics/events boot/constants boot/di cloud/content diagnostics/profiling engine/canvas
                  foundation/flows foundation/random persistence/settings story/cutscenes ui/toolkit/languages
                  ui/views/effects ui/views/stack)
