game_module(LINKS boot/di engine/canvas engine/node engine/panels foundation/console foundation/fibers foundation/flows
                  foundation/log foundation/text foundation/values mainflow persistence/settings
                  story/actions story/characters/animation story/characters/light story/characters/loading
                  story/characters/model story/customization/choosing story/customization/core story/customization/scenes
                  story/cutscenes story/episodes story/episodes/model story/repairs story/stage story/tasks/model
                  story/tasks/view story/transitions ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
