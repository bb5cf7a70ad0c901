/*
 * Publishes the terms and the news posts, then serves a JSON index of the posts under the address
 * given as "url_news". enterReadingPages walks the posts a single time, publishing a text and
 * adding its line to the index in the same step, so the index can't name a post that was not
 * handed to publish. Titles in the index are put into the room's language at that moment, and the
 * finished text is served as it stands.
 */
#include "practice/pages/Pages.h"

namespace practice {

namespace {

// Path, title and body, the last two in Vietnamese and then English. The first post links to the
// rules and the second to this path, so a path that changes here has to change in the post as
// well. The bodies are raw strings: quotes may stand in them freely, but a closing bracket
// directly followed by a quote would end the text.
constexpr Reading terms{"/luatchoi/dieukhoan.html",
                        {"Điều khoản", "Terms"},
                        {R"(<p>Đây là phòng tập, chạy trên máy của bạn.</p>
<h2>Gold</h2>
<ul><li>Gold ở đây chỉ để chơi thử và không đổi được ra tiền.
<li>Khi phòng tập đóng thì Gold cũng mất.</ul>
<h2>Tài khoản</h2>
<p>Tên và mật khẩu nào cũng được. Phòng tập không lưu gì ra đĩa và không gửi gì cho ai.</p>)",
                         R"(<p>This is a practice room, which runs on your own computer.</p>
<h2>Gold</h2>
<ul><li>Gold is only for play here and can't be changed into money.
<li>It is gone when the room closes.</ul>
<h2>Accounts</h2>
<p>Any name and password will do. The room keeps nothing on disk and tells nobody anything.</p>)"}};

// Newest first. The index takes over this order without sorting by time, so a new post belongs at
// the top.
constexpr struct {
    const char* time;
    Reading text;
} posts[]{
    {"2026-03-02 09:00:00",
     {"/tintuc/2.html",
      {"Vòng quay may mắn chờ bạn ở lần đăng nhập đầu tiên",
       "The lucky wheel waits for you at your first log-in"},
      {R"(<p><img src="/prizes/2.png" alt=""> <img src="/prizes/3.png" alt=""> <img src="/prizes/4.png" alt=""></p>
<p>Mỗi tài khoản được <b>một lượt quay</b>. Thưởng bạn bè và thưởng online được cộng thêm.</p>
<p>Gold trúng thưởng dùng được ngay. Bạn mới chơi? Hãy đọc <a href="/luatchoi/rule/sam_rule.html">luật Sâm Lốc</a> hoặc
<a href="/luatchoi/lieng.html">luật Liêng</a> rồi ngồi vào bàn.</p>)",
       R"(<p><img src="/prizes/2.png" alt=""> <img src="/prizes/3.png" alt=""> <img src="/prizes/4.png" alt=""></p>
<p>Every account has <b>one spin</b>. The friends bonus and the daily bonus come on top.</p>
<p>What you win can be played with at once. New here? Read the <a href="/luatchoi/rule/sam_rule.html">rules of Sam
Loc</a> or <a href="/luatchoi/lieng.html">of Lieng</a>, and sit down at a table.</p>)"}}},
    {"2026-03-01 08:00:00",
     {"/tintuc/1.html",
      {"Phòng tập mở cửa", "The practice room is open"},
      {R"(<ol><li>Đăng nhập bằng tên và mật khẩu bất kỳ.<li>Chọn một trò chơi.<li>Ngồi vào bàn.</ol>
<p>Ở bàn nào cũng có người chơi cùng bạn. Xem thêm <a href="/luatchoi/dieukhoan.html">điều khoản</a>.</p>)",
       R"(<ol><li>Log in with any name and password.<li>Choose a game.<li>Sit down at a table.</ol>
<p>There is somebody to play with at every table. See also the <a href="/luatchoi/dieukhoan.html">terms</a>.</p>)"}}},
};

}  // namespace

void enterReadingPages(Site& site) {
    publish(site, terms);

    const std::string& host = site.places.pagesHost;
    // The host must contain the two slashes. Behind "http:" they are found at position 5, so the
    // cut starts at 7, with the name of the host.
    const std::string bareHost = host.substr(host.find("//") + 2);  // links have no scheme
    std::vector<json::Object> list;
    for (const auto& [time, text] : posts) {
        publish(site, text);
        // The id is the place in the index and not the number in the path: the list is still empty
        // for the first post, so /tintuc/2.html gets "1". A post added on top therefore shifts the
        // ids of those below it.
        list.push_back({{"id", std::to_string(list.size() + 1)},
                        {"title", site.lobby.say(text.title)},
                        {"time", time},
                        {"link", bareHost + text.path}});
    }
    const std::string news = host + "/tintuc.json";
    // This address keeps its scheme, unlike the links inside the index.
    site.updateInformation.add("url_news", news);
    site.serve(news, {json::Object::Part(list).text()});
}

}  // namespace practice
