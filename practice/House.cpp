/*
 * Makes accounts for the house's players out of a fixed list of names. A number is wrapped into a
 * place on that list, and the rest of the account follows from the place and the stake. Nothing is
 * remembered between calls, so two calls for the same person give two separate account objects.
 */
#include "practice/House.h"

namespace practice {

namespace {

const char* const names[housePeople] = {
    "lan_anh",    "minhtuan",  "thuha90",   "quocbao",   "hoàng_nam", "ngoc.mai", "tiendat",   "phuongthao",
    "ducthinh",   "kimchi",    "vanhau",    "bichngoc",  "Trần Long", "thanhtam", "giabao",    "hongnhung",
    "xuantruong", "mylinh",    "hai_phong", "thuytien",  "congvinh",  "baotran",  "sonlam",    "yến_nhi",
    "manhcuong",  "khanhlinh", "anhkhoa",   "dieuhuong", "hieu1995",  "camtu",    "nhatminh",  "thaovy",
    "phucloc",    "tuyetmai",  "trungkien", "honghanh",  "viethoang", "kieuoanh", "lamtung",   "bảo_ngọc",
    "huudat",     "thienkim",  "duyanh",    "mongtuyen", "tanphat",   "hoaian",   "quangvinh", "catlinh",
};

}  // namespace

std::shared_ptr<Account> housePerson(int number, std::int64_t stake) {
    // Number 50 wraps to place 2: id 3, thuha90, with 34 stakes of gold. Purses run from 20 to 90
    // stakes. The number must not be negative, as % keeps the sign.
    const int place = number % housePeople;
    return std::make_shared<Account>(Account{.id = place + 1,
                                             .name = names[place],
                                             .gold = stake * (20 + 7 * (place % 11)),
                                             .lq = place % 9,
                                             .vip = place % 7,
                                             .avatar = place % 30});
}

std::shared_ptr<Account> housePersonCalled(const std::string& name) {
    // The stake of 0 leaves the purse empty.
    for (int number = 0; number < housePeople; ++number)
        if (names[number] == name) return housePerson(number, 0);
    return nullptr;
}

}  // namespace practice
