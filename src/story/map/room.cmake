game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/canvas engine/node foundation/console foundation/events
                  foundation/fibers foundation/flows foundation/log mainflow/dialogs rewards/core story/episodes story/episodes/model
                  story/episodes/view story/notes story/rendering/textures story/taskrewards story/tasks/model story/transitions
                  ui/languages ui/views/stack
            TESTS story/episodes/model ui/views/animations ui/views/canvas ui/views/widgets)
