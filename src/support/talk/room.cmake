game_module(LINKS boot/di cloud/accounts cloud/requests cloud/sync economy/items engine/host foundation/events foundation/fibers
                  foundation/records foundation/text foundation/time persistence/store ui/languages
            TESTS boot/lifecycle cloud/client persistence/settings)
