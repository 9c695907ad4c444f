# All rules: the rooms beside this one, but for those that play and show them.
set(rules ${rooms})
list(FILTER rules INCLUDE REGEX "^board/[a-z]+$")
list(REMOVE_ITEM rules board/game board/play board/view)
game_module(LINKS ${rules} foundation/files REGISTERS RegisterBoard
            TESTS foundation/console)
