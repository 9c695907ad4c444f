game_module(LINKS analytics/events boot/di economy/items engine/host engine/node foundation/fibers foundation/records level/next
                  persistence/settings persistence/store support/dialogs support/talk ui/toolkit/labels ui/toolkit/languages
                  ui/views/stack ui/views/toolkit
            TESTS cloud/client)
