game_module(LINKS board/view/goals boot/di cloud/sync economy/items engine/canvas engine/node level/session
                  ui/toolkit/languages ui/views/stack)
