game_module(LINKS analytics/events boot/di boot/loading cloud/content diagnostics/tier engine/assets engine/node
                  foundation/console foundation/events foundation/fibers foundation/flows foundation/log
                  foundation/text story/customization/choosing story/customization/core story/cutscenes
                  story/episodes/model story/props story/tasks/flow story/transitions ui/languages ui/views/canvas
                  ui/views/stack ui/views/widgets
            TESTS story/episodes/model story/tasks/model ui/views/animations)
