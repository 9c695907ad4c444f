game_module(LINKS analytics/events boot/di cloud/content engine/assets foundation/collections foundation/console
                  foundation/fibers foundation/flows foundation/log persistence/settings persistence/store
                  ui/languages ui/views/stack
            TESTS cloud/assets)
