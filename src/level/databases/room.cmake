game_module(LINKS board/level boot/configuration boot/di cloud/content engine/assets engine/files engine/node
                  foundation/files foundation/flows
            TESTS level/session)
