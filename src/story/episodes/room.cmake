game_module(LINKS boot/di boot/loading cloud/content diagnostics/tier engine/assets engine/node foundation/console
                  foundation/events foundation/fibers foundation/flows foundation/log foundation/text analytics/events
                  story/customization/choosing story/customization/core story/cutscenes story/episodes/model story/props story/tasks/flow story/transitions
                  ui/toolkit/languages ui/views/canvas ui/views/stack ui/views/widgets
            TESTS story/episodes/model story/tasks/model ui/views/animations)
