game_module(LINKS board/matching board/play boot/di economy/items foundation/console level/attempt level/flow
                  level/next story/tasks/view)
