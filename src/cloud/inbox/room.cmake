game_module(LINKS boot/di cloud/accounts cloud/requests cloud/sync economy/inbox foundation/console foundation/fibers
                  persistence/store
            TESTS cloud/client)
